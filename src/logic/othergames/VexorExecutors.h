#pragma once
#include "logic/platform/VexorAuditState.h"
#include "logic/platform/VexorContext.h"

// The links of a chain that runs audits. Each link passes the audit to the next one, and the last one runs it:
//   New<VexorAuditLogger>(history, New<VexorAuditMonitor>(/*failOnActive=*/true, New<VexorCmdExecutor>()))
namespace lumaro::logic {

class IVexorExecutor : public Object {
 public:
  virtual VexorResult Execute(VexorContext& context, VexorCmdAudit& audit) = 0;
};

// The last link of every chain.
class VexorCmdExecutor final : public IVexorExecutor {
 public:
  VexorResult Execute(VexorContext& context, VexorCmdAudit& audit) override {
    return context.CmdsExecuter().Execute(context, audit);
  }
};

// Base class of the other links. Injecting a link also injects all links after it.
class VexorExecutorDelegate : public IVexorExecutor {
 public:
  explicit VexorExecutorDelegate(Ref<IVexorExecutor> next) : next(std::move(next)) {}
  void OnInjected() override { container->Inject(*next); }
  VexorResult Execute(VexorContext& context, VexorCmdAudit& audit) override { return next->Execute(context, audit); }

 private:
  Inject<DiContainer> container;
  Ref<IVexorExecutor> next;
};

// Marks an audit as running. Logs an error if an audit starts during another one.
class VexorAuditMonitor final : public VexorExecutorDelegate {
 public:
  VexorAuditMonitor(bool failOnActive, Ref<IVexorExecutor> next)
      : VexorExecutorDelegate(std::move(next)), failOnActive(failOnActive) {}
  VexorResult Execute(VexorContext& context, VexorCmdAudit& audit) override;

 private:
  Inject<VexorAuditState> auditState;
  bool failOnActive;
};

// The audits that a VexorAuditLogger has seen, the oldest first. It grows until it is cleared.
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
