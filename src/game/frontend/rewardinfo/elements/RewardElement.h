#pragma once
#include "game/ui/UIElement.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

class SongInfoElement;
class CardsFanElement;
class CosmeticPicture;
class CurrencyElement;
class DynamicContextImage;
class Face;
class FlowMultiToggle;
class RewardElementTexts;
class SongArtworkElement;
class SwayText;
struct Cosmetic;
namespace logic {
class CosmeticRewardsSystem;
}

// Shows one reward: its picture, the amount in a corner, and optionally a line of text below. Templates:
// Managed/rewards/Reward, and RewardWithLine.
class RewardElement final : public UIElement {
 public:
  // The states of the template. One of them is on, or "reward_other". Only a season's song has two: "reward_gachabox"
  // and "reward_seasonpass_gachabox".
  static constexpr std::string_view STATE_REWARD_CURRENCY = "reward_currency";
  static constexpr std::string_view STATE_REWARD_GACHABOX = "reward_gachabox";
  static constexpr std::string_view STATE_REWARD_CARDS = "reward_cards";
  static constexpr std::string_view STATE_REWARD_BEATMAP = "reward_beatmap";
  static constexpr std::string_view STATE_REWARD_HARDGATEPASS = "reward_hardgatepass";
  static constexpr std::string_view STATE_REWARD_EMOJI = "reward_emoji";
  static constexpr std::string_view STATE_REWARD_CALLINGCARD = "reward_callingcard";
  static constexpr std::string_view STATE_REWARD_PROFILEICON = "reward_profileicon";
  static constexpr std::string_view STATE_REWARD_SEASONPASS_GACHABOX = "reward_seasonpass_gachabox";
  static constexpr std::string_view STATE_REWARD_TRACKSKIN = "reward_trackskin";
  static constexpr std::string_view STATE_REWARD_COSMETICBOX = "reward_cosmeticbox";

  // With `forceText`, every reward gets a line of text. Otherwise only rewards with an amount do.
  void Setup(const logic::RewardTemplateWrapper& rewards, bool forceText = false);
  void Setup(config::BaseRewardTemplate* reward, bool forceText = false) {
    Setup(logic::RewardTemplateWrapper::Create(reward), forceText);
  }
  void Clear();
  void UpdateCallingCardLevel(int level);  // for calling cards that show the season level

  // For RewardLook: the ids of the texts below the picture, with the words [name] and [amount], and of those in the
  // corner, with [amount].
  std::string cardAmountLoc, currencyAmountLoc, emoteLoc, callingCardLoc, singleCaseLoc, multipleCaseLoc, profileLoc,
      cosmeticLoc;
  std::string cardCountLoc, currencyCountLoc, emoteCountLoc, callingCardCountLoc, caseCountLoc;
  const RewardElementTexts& Texts() const { return *texts; }

  // Also for RewardLook. These functions fill a part of the template, and return the name of the state that shows it.
  std::string_view ShowCurrency(const config::CurrencyDefinition* currency);
  std::string_view ShowCards(const config::CardTemplate* card, int count);
  std::string_view ShowSong(const config::BeatmapTemplate* beatmap);
  std::string_view ShowCosmetic(const Cosmetic& cosmetic);
  std::string_view ShowImage(assets::EngineAsset* image, std::string_view imageState = STATE_REWARD_GACHABOX);
  std::string_view ShowBox(const config::GachaBoxTemplate* box);
  std::string_view ShowSeasonBox();
  std::string_view ShowCosmeticBox(const config::CosmeticGachaBoxRewardTemplate& box);

 private:
  assets::EngineAsset* ImageOf(const config::CosmeticGachaBoxRewardTemplate& box) const;

  Inject<config::GameConfig> gameConfig;
  Inject<RewardElementTexts> texts;
  Inject<logic::CosmeticRewardsSystem> cosmeticRewards;
  Ref<FlowMultiToggle> state;
  Ref<CurrencyElement> currencyElement;
  Ref<DynamicContextImage> dynamicImage;
  Ref<SongArtworkElement> songArtwork;
  Ref<CardsFanElement> cardsFan;
  Ref<CosmeticPicture> cosmeticPicture;
  Ref<SwayText> amountText;              // can be null
  Ref<SwayText> dynamicRewardLabel;      // "SONG" or "CASE" on a box; can be null
  Ref<SongInfoElement> songInfoElement;  // can be null
  Ref<Face> countBadge;
  bool verboseLabels = false;
  logic::RewardTemplateWrapper rewardWrapper;

 public:
  using Self = RewardElement;
  using Authored = Fields<
      UIElement, &Self::state, &Self::currencyElement, &Self::dynamicImage, &Self::songArtwork, &Self::cardsFan,
      &Self::cosmeticPicture, &Self::amountText, &Self::dynamicRewardLabel, &Self::songInfoElement, &Self::countBadge,
      &Self::verboseLabels, &Self::cardAmountLoc, &Self::currencyAmountLoc, &Self::emoteLoc, &Self::callingCardLoc,
      &Self::singleCaseLoc, &Self::multipleCaseLoc, &Self::profileLoc, &Self::cosmeticLoc, &Self::cardCountLoc,
      &Self::currencyCountLoc, &Self::emoteCountLoc, &Self::callingCardCountLoc, &Self::caseCountLoc>;
};

}  // namespace lumaro
