#pragma once
#include "logic/platform/Commands.h"
#include "model/vantor.commands.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class IRewardSystem;
class UnlockSongProcess;
class UserTransactions;

// The player keeps one of the songs that an open box offers. Other open boxes no longer offer it.
class ChooseBeatmapOption_VexorAuditCmd final : public AuditCommand<commands::ChooseBeatmapOption_VexorAudit> {
 public:
  VexorResult Execute(const commands::ChooseBeatmapOption_VexorAudit& audit) override;

 private:
  void DrawOtherOptionsAgain();

  Inject<BeatmapPickerSystem> picker;
  Inject<IRewardSystem> rewardSystem;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
