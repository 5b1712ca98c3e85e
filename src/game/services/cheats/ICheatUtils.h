#pragma once
#include "logic/rewards/transactions/Transaction.h"

namespace lumaro {

// Cheats with which developers and testers change the player's state. Players get CheatUtilsEmpty.
class ICheatUtils {
 public:
  virtual ~ICheatUtils() = default;

  // -1 for targetStars or minSongs selects the default.
  virtual Task<> SkipTutorialCoroutine(bool unlockSongs, int targetStars, int minSongs) = 0;
  virtual Task<> SkipTutorialThenMainMenuCoroutine(bool unlockSongs, int targetStars, int minSongs) = 0;
  virtual Task<> NearEndOfCampaignCoroutine(int songsLeftFromEnd) = 0;
  virtual Task<> FlushAuditsAndRpcs() = 0;  // ends when the server has received every command

  virtual void GiveCurrencyForCampaignBox(int amount) = 0;
  virtual void UnlockAllSongs(bool exclusions) = 0;  // true: leaves out the songs of later venues
  virtual void UnlockAllSongsOfGenre(std::int64_t songGenreTemplateId, bool availableOnly) = 0;
  virtual void UnlockCampaignSet(int amount) = 0;
  virtual void SkipTime(int minutes) = 0;
  virtual void CollectJourneyRewards() = 0;
  virtual void CompleteTransactionAndMarkAsSeen(const Ref<logic::Transaction>& transaction) = 0;
  virtual void SetCardCaseForceAmount(int amountOfCards) = 0;
  virtual void ForceGachaBoxes(int gachaBoxId, int amount) = 0;
  virtual void DeluxeUnlockFeature() = 0;
  virtual void DeluxeGetGradesForSongs(int numSongsForDeluxeBox) = 0;
  virtual void DeluxeGetNormalVersionsOfDeluxeSongs(int numNormalSongs) = 0;
  virtual void SetNextSpinAsGrandPrize() = 0;
};

}  // namespace lumaro
