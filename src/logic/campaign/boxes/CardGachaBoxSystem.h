#pragma once
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/random/VexorRandom.h"
#include "model/config/boxes.fwd.h"
#include "model/config/rewards.fwd.h"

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

// Boxes of cards. Cards fill cases, and a full case gives a song. A box gives one or several kinds of cards, or lets
// the player choose. It never gives cards of a case without remaining songs.
class CardGachaBoxSystem final : public Object {
 public:
  using Box = config::GachaBoxTemplate;
  using BoxTO = model::GachaBoxTO;
  using Card = config::CardTemplate;
  using Case = config::CaseTemplate;

  void Cmd_PopulateCards(BoxTO& gachaBox, GachaBoxTransactionStep* parentGachaBoxStep, bool allowAutoClaim);
  // Fills a box with the given generator. The profile's seeds do not change.
  void DrawCards(BoxTO& gachaBox, VexorRandom& random, bool isLiveOpsBundle);
  // Returns false if the player must choose a card.
  bool Cmd_TryAutoClaimNonChoiceCards(BoxTO& gachaBox, GachaBoxTransactionStep& parentGachaBoxStep);
  void Cmd_ClaimCardsWithChoice(BoxTO& gachaBox, int choiceIndex, Transaction& transaction);
  void Cmd_ClaimCardsWithWildCard(BoxTO& gachaBox, int choiceIndex, const Case& caseChoice, Transaction& transaction);

  // For a filled box: whether the player may still receive these cards.
  bool CalculateIsValid(const BoxTO& gachaBox);
  bool CalculateCanDropAnyCard(const Box& gachaBox);  // for a new box: whether it would contain any cards
  bool CanGiveAllCards(const Card& card, int amount);

  bool CanGiveBundleCards(const Card& card, int amount);  // for cards in a live-ops bundle
  bool CanGive(const Card& card, int count, bool isLiveOpsBundle);

  // Replaces cards that can no longer be given.
  bool CanGiveReplacementCardReward(const Card* card, int count) {
    return bool(TryCreateReplacementRewardTemplate(card, count));
  }
  Ptr<config::CardRewardTemplate> TryCreateReplacementRewardTemplate(const Card* card, int count);
  Ptr<config::GachaBoxRewardTemplate> TryCreateReplacementRewardTemplate(const config::GachaBoxRewardTemplate& reward);

  void SendChoiceAnalyticIfRequired(const BoxTO& gachaBox, const config::CampaignGachaBoxSlotTemplate* slot = nullptr,
                                    std::optional<DateTime> endTime = {});

  bool Debug_IgnoreBoxCountChecking = false;  // boxes may then contain more cards than there are songs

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
  // Limits the count to cards that can still open a case; nullopt for a card without a case.
  std::optional<int> Clamp(const Card& card, int count);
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
