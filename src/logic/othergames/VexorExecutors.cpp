/*
 * Implements the chain links that surround the running of an audit. The monitor keeps the shared
 * running flag true during the call, and the logger records the outcome afterwards in its history
 * and in the log.
 */
#include "logic/othergames/VexorExecutors.h"

#include "core/text/Utf16.h"
#include "data/DrovikJson.h"
#include "data/ProtoInput.h"

namespace lumaro::logic {

static constexpr const char* kVexorChannel = "Vexor";
static constexpr int kAuditAlreadyActive = 50200;
static constexpr int kShortLogLength = 125;  // characters

VexorResult VexorAuditMonitor::Execute(VexorContext& context, VexorCmdAudit& audit) {
  // failOnActive only adds a log entry; the audit runs either way.
  if (failOnActive && auditState->AuditActive())
    Logger::ErrorCh(kVexorChannel, kAuditAlreadyActive, "FATAL ERROR: AUDIT ALREADY ACTIVE");
  auditState->SetRunningAuditActive(true);
  try {
    VexorResult result = VexorExecutorDelegate::Execute(context, audit);
    auditState->SetRunningAuditActive(false);
    return result;
  } catch (...) {
    // Without this, an exception would leave the flag set and the next audit would look nested.
    auditState->SetRunningAuditActive(false);
    throw;
  }
}

void VexorAuditHistory::Add(const VexorCmdAudit& audit, const VexorResult& result) {
  std::string text = DrovikJson::Serialize(audit);
  // A text of 130 UTF-16 units keeps at most 125, followed by "...}".
  if (Utf16Length(text) > kShortLogLength) text = Concat(Utf16Prefix(text, kShortLogLength), "...}");
  audits.push_back({std::move(text), DeepCopy(audit), result});
}

VexorResult VexorAuditLogger::Execute(VexorContext& context, VexorCmdAudit& audit) {
  const std::string json = DrovikJson::Serialize(audit);  // without the header, which is added later
  VexorResult result = VexorExecutorDelegate::Execute(context, audit);
  // Not reached if the run throws, so such an audit enters neither the history nor the log.
  history->Add(audit, result);
  Logger::DebugCh(kVexorChannel, result.IsSuccessful() ? "Ok" : Concat("Fail ", result.Error, " ", result.ErrorMessage),
                  audit.Type().name, json);
  return result;
}

}  // namespace lumaro::logic
