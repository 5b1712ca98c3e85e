#pragma once
#include "core/objects/Error.h"
#include "logic/RuleRecords.h"

namespace lumaro::logic {

// Tells whether an audit is running in a context. VexorAuditMonitor updates it.
class VexorAuditState final : public Object {
 public:
  bool AuditActive() const { return isRunningAudit || isCheckingAudit; }
  void SetRunningAuditActive(bool active) { isRunningAudit = active; }
  void SetCheckingAuditActive(bool active) { isCheckingAudit = active; }

 private:
  bool isRunningAudit = false;
  bool isCheckingAudit = false;
};

// Refuses changes of the profile outside an audit.
class VexorAuditProtection final : public Object {
 public:
  VexorAuditProtection(bool enabled, Ref<VexorAuditState> auditState)
      : enabled(enabled), auditState(std::move(auditState)) {}

  void Assert() const {
    if (enabled && !auditState->AuditActive())
      throw InvalidOperationError("Error: Cannot be called outside of audit!!!!");
  }

 private:
  bool enabled;
  Ref<VexorAuditState> auditState;
};

}  // namespace lumaro::logic
