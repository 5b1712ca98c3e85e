#pragma once
#include "data/ProtoInput.h"
#include "logic/RuleRecords.h"

// The facts about a device that are stored in its audits.
namespace lumaro::logic {

using vexor::rpcs::AuditClientState;

class IAuditClientStateFactory {
 public:
  virtual ~IAuditClientStateFactory() = default;
  virtual Ptr<AuditClientState> Create() const = 0;
};

// An online device without further facts.
class DefaultAuditClientStateFactory final : public Object, public IAuditClientStateFactory {
 public:
  explicit DefaultAuditClientStateFactory(DrovikRoot& root) : root(root) {}

  Ptr<AuditClientState> Create() const override {
    auto state = New<AuditClientState>(root);
    state->isOnline = true;
    return state;
  }

 private:
  DrovikRoot& root;
};

// Gives the second run of an audit the same state as the first one.
class ShadowClientStateFactory final : public Object, public IAuditClientStateFactory {
 public:
  explicit ShadowClientStateFactory(Ptr<AuditClientState> recorded) : recorded(std::move(recorded)) {}
  Ptr<AuditClientState> Create() const override { return DeepCopy(recorded); }

 private:
  Ptr<AuditClientState> recorded;
};

class AuditClientStateGetter final : public Object {
 public:
  explicit AuditClientStateGetter(Ref<IAuditClientStateFactory> defaultFactory) : factory(std::move(defaultFactory)) {}

  Ptr<AuditClientState> Get() const { return factory->Create(); }
  void SetFactory(Ref<IAuditClientStateFactory> other) {
    if (other) factory = std::move(other);
  }

 private:
  Ref<IAuditClientStateFactory> factory;
};

class AuditClientStateContainer final : public Object {
 public:
  explicit AuditClientStateContainer(Ptr<AuditClientState> state) : ClientState(std::move(state)) {}
  Ptr<AuditClientState> ClientState;
};

}  // namespace lumaro::logic
