#pragma once
#include "game/services/cheats/ICheatUtils.h"

namespace lumaro {

// Replaces the cheats in a release: each function logs an error and changes nothing.
class CheatUtilsEmpty final : public Object, public ICheatUtils {
 public:
  Task<> SkipTutorialCoroutine(bool, int, int) override { return RefuseAsTask(); }
  Task<> SkipTutorialThenMainMenuCoroutine(bool, int, int) override { return RefuseAsTask(); }
  Task<> NearEndOfCampaignCoroutine(int) override { return RefuseAsTask(); }
  Task<> FlushAuditsAndRpcs() override { return RefuseAsTask(); }
  void GiveCurrencyForCampaignBox(int) override { Refuse(); }
  void UnlockAllSongs(bool) override { Refuse(); }
  void UnlockAllSongsOfGenre(std::int64_t, bool) override { Refuse(); }
  void UnlockCampaignSet(int) override { Refuse(); }
  void SkipTime(int) override { Refuse(); }
  void CollectJourneyRewards() override { Refuse(); }
  void CompleteTransactionAndMarkAsSeen(const Ref<logic::Transaction>&) override { Refuse(); }
  void SetCardCaseForceAmount(int) override { Refuse(); }
  void ForceGachaBoxes(int, int) override { Refuse(); }
  void DeluxeUnlockFeature() override { Refuse(); }
  void DeluxeGetGradesForSongs(int) override { Refuse(); }
  void DeluxeGetNormalVersionsOfDeluxeSongs(int) override { Refuse(); }
  void SetNextSpinAsGrandPrize() override { Refuse(); }

 private:
  static constexpr int kCheatInFullRelease = 2900;
  static void Refuse() {
    Logger::Error(kCheatInFullRelease, "Shouldn't be calling this cheat from FULL_RELEASE build.");
  }
  Task<> RefuseAsTask() {
    Refuse();
    co_return;
  }
};

}  // namespace lumaro
