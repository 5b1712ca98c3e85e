#pragma once
#include "logic/platform/VexorContext.h"
#include "logic/platform/executors/VexorAuditState.h"

// Links of a chain through which an audit passes on its way to the context:
//   New<VexorAuditLogger>(history, New<VexorAuditMonitor>(/*failOnActive=*/true, New<VexorCmdExecutor>()))
namespace lumaro::logic {

class IVexorExecutor : public Object {
 public:
  virtual VexorResult Execute(VexorContext& context, VexorCmdAudit& audit) = 0;
};

// The end of every chain.
class VexorCmdExecutor final : public IVexorExecutor {
 public:
  VexorResult Execute(VexorContext& context, VexorCmdAudit& audit) override {
    return context.CmdsExecuter().Execute(context, audit);
  }
};

// The base of the other links. Injecting one injects all that follow it.
class VexorExecutorDelegate : public IVexorExecutor {
 public:
  explicit VexorExecutorDelegate(Ref<IVexorExecutor> next) : next(std::move(next)) {}
  void OnInjected() override { container->Inject(*next); }
  VexorResult Execute(VexorContext& context, VexorCmdAudit& audit) override { return next->Execute(context, audit); }

 private:
  Inject<DiContainer> container;
  Ref<IVexorExecutor> next;
};

// Marks the audit as running, and logs an error for one that starts inside another.
class VexorAuditMonitor final : public VexorExecutorDelegate {
 public:
  VexorAuditMonitor(bool failOnActive, Ref<IVexorExecutor> next)
      : VexorExecutorDelegate(std::move(next)), failOnActive(failOnActive) {}
  VexorResult Execute(VexorContext& context, VexorCmdAudit& audit) override;

 private:
  Inject<VexorAuditState> auditState;
  bool failOnActive;
};

// The audits that a logger has seen, oldest first. It grows until it is cleared.
class VexorAuditHistory final : public Object {
 public:
  struct AuditLog {
    std::string ShortLog;
    Ptr<VexorCmdAudit> Audit;  // a copy
    VexorResult Result;
  };

  void Add(const VexorCmdAudit& audit, const VexorResult& result);
  void Clear() { audits.clear(); }
  const std::vector<AuditLog>& Audits() const { return audits; }

 private:
  std::vector<AuditLog> audits;
};

class VexorAuditLogger final : public VexorExecutorDelegate {
 public:
  VexorAuditLogger(Ref<VexorAuditHistory> history, Ref<IVexorExecutor> next)
      : VexorExecutorDelegate(std::move(next)), history(std::move(history)) {}
  VexorResult Execute(VexorContext& context, VexorCmdAudit& audit) override;

 private:
  Ref<VexorAuditHistory> history;
};

}  // namespace lumaro::logic
