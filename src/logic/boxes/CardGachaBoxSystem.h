#pragma once
#include "logic/boxes/BoxSteps.h"
#include "logic/random/VexorRandom.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

class AdTotaliserSystem;
class CasesSystem;
class DeluxeBeatmaps;
class FeatureFlags;
class IRewardSystem;
class IVexorAnalytics;
class UserCases;
class UserDebugData;
class UserRandoms;

// Boxes of cards. Cards fill cases, and a full case gives songs. A box brings one or several kinds of card, or lets the
// player choose; it never brings cards that no song is left for.
class CardGachaBoxSystem final : public Object {
 public:
  using Box = config::GachaBoxTemplate;
  using BoxTO = model::GachaBoxTO;
  using Card = config::CardTemplate;
  using Case = config::CaseTemplate;

  void Cmd_PopulateCards(BoxTO& gachaBox, GachaBoxTransactionStep* parentGachaBoxStep, bool allowAutoClaim);
  // Fills a box from the given generator and moves no counter of the profile.
  void DrawCards(BoxTO& gachaBox, VexorRandom& random, bool isLiveOpsBundle);
  // false: the player has a choice
  bool Cmd_TryAutoClaimNonChoiceCards(BoxTO& gachaBox, GachaBoxTransactionStep& parentGachaBoxStep);
  void Cmd_ClaimCardsWithChoice(BoxTO& gachaBox, int choiceIndex, Transaction& transaction);
  void Cmd_ClaimCardsWithWildCard(BoxTO& gachaBox, int choiceIndex, const Case& caseChoice, Transaction& transaction);

  bool CalculateIsValid(const BoxTO& gachaBox);       // a filled one: may the player still get these?
  bool CalculateCanDropAnyCard(const Box& gachaBox);  // would a new one bring anything?
  bool CanGiveAllCards(const Card& card, int amount);

  bool CanGiveBundleCards(const Card& card, int amount);  // the test for cards in a live-ops bundle

  // Other cards in place of those that can no longer be given.
  bool CanGiveReplacementCardReward(const Card* card, int count) {
    return bool(TryCreateReplacementRewardTemplate(card, count));
  }
  bool CanGiveReplacementCardReward(const config::GachaBoxRewardTemplate& reward) {
    return bool(TryCreateReplacementRewardTemplate(reward));
  }
  Ptr<config::CardRewardTemplate> TryCreateReplacementRewardTemplate(const Card* card, int count);
  Ptr<config::GachaBoxRewardTemplate> TryCreateReplacementRewardTemplate(const config::GachaBoxRewardTemplate& reward);

  void SendChoiceAnalyticIfRequired(const BoxTO& gachaBox, const config::CampaignGachaBoxSlotTemplate* slot = nullptr,
                                    std::optional<DateTime> endTime = {});

  bool Debug_IgnoreBoxCountChecking = false;  // boxes may then hold more cards than there are songs for

 private:
  struct CardAndCount {
    Card* card = nullptr;
    int count = 0;
  };

  const config::CaseSettings& Settings() const;
  std::vector<Case*> GetAvailableCases();
  void CalculateCardsToDrop(BoxTO& gachaBox, VexorRandom& random, bool isLiveOpsBundle);
  config::CardPickerTemplate* PickRandomPicker(
      const Box& box, VexorRandom& random, int variety, const Case& firstCase) const;
  bool CanUsePicker(const config::CardPickerTemplate& picker, int variety) const;
  int CalculateCardCount(VexorRandom& random, const config::CardPickerTemplate& picker) const;
  void AddCards(BoxTO& gachaBox, Card* card, int count, bool isLiveOpsBundle);
  std::optional<int> Clamp(const Card& card, int count);  // to what can still open a case; none for a card without one
  void Claim(const model::CardAndCountTO& cards, CardsClaimedTransactionStep& step, int choiceIndex);
  void TrackClaim(const model::CardAndCountTO& cards, CardsClaimedTransactionStep& step, int choiceIndex);
  CardAndCount FindReplacement(const Card* cardToReplace, int count);
  CardAndCount FindReplacement(const Box& box);

  Inject<AdTotaliserSystem> adTotaliser;
  Inject<CasesSystem> cases;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<UserCases> userCases;
  Inject<UserDebugData> debugData;
  Inject<UserRandoms> randoms;
};

}  // namespace lumaro::logic
