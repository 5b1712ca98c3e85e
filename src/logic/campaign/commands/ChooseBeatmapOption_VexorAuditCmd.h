#pragma once
#include "logic/platform/Commands.h"
#include "model/vantor.commands/boxes.h"

namespace lumaro::logic {

class BeatmapPickerSystem;
class IRewardSystem;
class UnclaimedBoxes;
class UnlockSongProcess;
class UserTransactions;

// The player chooses one of the songs of an open box. Other open boxes then no longer offer that song. One
// that has no other gives something else.
class ChooseBeatmapOption_VexorAuditCmd final : public AuditCommand<commands::ChooseBeatmapOption_VexorAudit> {
 public:
  VexorResult Execute(const commands::ChooseBeatmapOption_VexorAudit& audit) override;

 private:
  void DrawOtherOptionsAgain();

  Inject<BeatmapPickerSystem> picker;
  Inject<IRewardSystem> rewardSystem;
  Inject<UnclaimedBoxes> unclaimedBoxes;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
