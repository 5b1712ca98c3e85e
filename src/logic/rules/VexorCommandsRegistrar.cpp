#include "logic/rules/VexorCommandsRegistrar.h"

#include "logic/platform/CommandsRegistry.h"
#include "logic/song/commands/ContinueRhythmGame_VexorAuditCmd.h"
#include "logic/song/commands/RhythmGameEnded_VexorAuditCmd.h"
#include "logic/song/commands/RhythmGameIntro_VexorAuditCmd.h"
#include "logic/song/commands/RhythmGameStarted_VexorAuditCmd.h"
#include "logic/transactions/commands/MarkSeenCommands.h"

namespace lumaro::logic {

void VexorCommandsRegistrar::RegisterTo(CommandsRegistry& registry) {
  registry.Register<commands::RhythmGameIntro_VexorAudit, RhythmGameIntro_VexorAuditCmd>();
  registry.Register<commands::RhythmGameStarted_VexorAudit, RhythmGameStarted_VexorAuditCmd>();
  registry.Register<commands::RhythmGameEnded_VexorAudit, RhythmGameEnded_VexorAuditCmd>();
  registry.Register<commands::ContinueRhythmGame_VexorAudit, ContinueRhythmGame_VexorAuditCmd>();
  registry.Register<commands::MarkTransactionStepSeen_VexorAudit, MarkTransactionStepSeen_VexorAuditCmd>();
  registry.Register<commands::MarkTransactionSeen_VexorAudit, MarkTransactionSeen_VexorAuditCmd>();
}

}  // namespace lumaro::logic
