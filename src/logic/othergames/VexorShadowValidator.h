#pragma once
#include "logic/othergames/IVexorValidator.h"
#include "logic/othergames/VexorExecutors.h"

namespace lumaro::logic {

// The clock for the second run of an audit. It shows the time of the first run.
class VexorShadowClock final : public Object, public IClock {
 public:
  DateTime Now() const override { return now; }
  void SetNow(DateTime time) { now = time; }

 private:
  DateTime now;
};

// Creates contexts that can run commands. `binder` adds the host's own services, such as remote values.
class VexorContextFactory final : public Object {
 public:
  VexorContextFactory(Ref<IVexorGameSetup> setup, Ref<IVexorDiBindingsRegistra> externalBinder)
      : setup(std::move(setup)), externalBinder(std::move(externalBinder)) {}
  Ref<VexorContext> Create(Ptr<DrovikItem> profile, std::string name, Ref<IVexorEventDispatcher> events = {}) const;

 private:
  Ref<IVexorGameSetup> setup;
  Ref<IVexorDiBindingsRegistra> externalBinder;
};

// Runs every successful audit again, with new systems, on a second profile. The audit fails if the two profiles differ.
class VexorShadowValidator final : public VexorExecutorDelegate {
 public:
  VexorShadowValidator(bool failOnActive, Ref<VexorShadowClock> clock, Ref<VexorContextFactory> contextFactory,
                       Ptr<DrovikItem> initialProfile, Ref<IVexorValidator> validator, Ref<IVexorExecutor> next);
  VexorResult Execute(VexorContext& context, VexorCmdAudit& audit) override;

 private:
  VexorResult ValidateProfileChange(const DrovikItem& mainProfile, const VexorResult& shadowResult) const;

  bool failOnActive;
  Ref<VexorShadowClock> clock;
  Ref<VexorContextFactory> contextFactory;
  Ptr<DrovikItem> shadowProfile;
  Ref<IVexorValidator> validator;
};

}  // namespace lumaro::logic
