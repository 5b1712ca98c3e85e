#pragma once
#include "game/ui/UIElement.h"
#include "logic/rewards/RewardTemplateExtensions.h"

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
namespace logic {
class CosmeticRewardsSystem;
}

// One reward of the configuration, wherever the menus list what can be or was won: its picture, how many on its corner,
// and a line below. Templates: Managed/rewards/Reward, and RewardWithLine.
class RewardElement final : public UIElement {
 public:
  // With `forceText` the line names every reward from then on; else only those whose amount matters.
  void Setup(const logic::RewardTemplateWrapper& rewards, bool forceText = false);
  void Setup(config::BaseRewardTemplate* reward, bool forceText = false) {
    Setup(logic::RewardTemplateWrapper::Create(reward), forceText);
  }
  void Clear();
  void UpdateCallingCardLevel(int level);  // for a calling card that shows a season's level

 private:
  std::string_view ShowPicture(const config::BaseRewardTemplate* reward);  // returns its state
  std::string_view ShowImage(assets::EngineAsset* image);
  assets::EngineAsset* ImageOf(const config::CosmeticGachaBoxRewardTemplate& box) const;
  void RefreshText();
  void RefreshLabel();
  std::string AmountLine(const config::BaseRewardTemplate& reward, int count) const;

  Inject<config::GameConfig> gameConfig;
  Inject<RewardElementTexts> texts;
  Inject<logic::CosmeticRewardsSystem> cosmeticRewards;
  Ref<FlowMultiToggle> state;
  Ref<CurrencyElement> currencyElement;
  Ref<DynamicContextImage> dynamicImage;
  Ref<SongArtworkElement> songArtwork;
  Ref<CardsFanElement> cardsFan;
  Ref<CosmeticPicture> cosmeticPicture;
  Ref<SwayText> amountText;              // may be missing
  Ref<SwayText> dynamicRewardLabel;      // "SONG" or "CASE" on a box; may be missing
  Ref<SongInfoElement> songInfoElement;  // may be missing
  Ref<Face> countBadge;
  bool verboseLabels = false;
  logic::RewardTemplateWrapper rewardWrapper;

 public:
  using Self = RewardElement;
  using Authored =
      Fields<UIElement, &Self::state, &Self::currencyElement, &Self::dynamicImage, &Self::songArtwork, &Self::cardsFan,
             &Self::cosmeticPicture, &Self::amountText, &Self::dynamicRewardLabel, &Self::songInfoElement,
             &Self::countBadge, &Self::verboseLabels>;
};

}  // namespace lumaro
