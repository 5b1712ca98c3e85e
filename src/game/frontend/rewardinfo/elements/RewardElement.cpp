#include "game/frontend/rewardinfo/elements/RewardElement.h"

#include "game/frontend/rewardinfo/elements/CardsFanElement.h"
#include "game/frontend/rewardinfo/elements/CosmeticPicture.h"
#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/rewardinfo/elements/RewardLook.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyElement.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/widgets/Face.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "model/config/boxes.h"
#include "model/config/cosmetics.h"
#include "model/config/events.h"
#include "model/config/game.h"

namespace lumaro {

using namespace config;

static constexpr std::string_view kOther = "reward_other";

void RewardElement::Setup(const logic::RewardTemplateWrapper& rewards, bool forceText) {
  verboseLabels |= forceText;
  rewardWrapper = rewards;
  std::string_view picture, label;
  std::string badge, line;
  if (const BaseRewardTemplate* reward = rewards.FirstReward()) {
    const RewardLook& look = RewardLook::Of(*reward);
    const int count = rewards.Count();
    picture = look.picture(*reward, *this);
    label = look.boxLabel(*reward);
    badge = look.badge(*reward, count, *this);
    if (verboseLabels || count > 1 || look.alwaysHasLine(*reward)) line = look.line(*reward, count, *this);
  }
  state->ShowOnly(picture);
  const bool isSeasonSong = As<SeasonSongRewardTemplate>(rewards.FirstReward()) != nullptr;
  state->SetStateActive(STATE_REWARD_SEASONPASS_GACHABOX, isSeasonSong);
  countBadge->Owner()->SetActive(!badge.empty());
  if (!badge.empty()) countBadge->SetText(badge);
  if (amountText) amountText->SetLocalisedText(line);
  if (dynamicRewardLabel) dynamicRewardLabel->SetLocalisedText(label);
}

void RewardElement::UpdateCallingCardLevel(int level) {
  const Ptr<CallingCardTemplate> card = Cosmetic::Of(rewardWrapper.FirstReward()).callingCard;
  if (card && card->showsSeasonLevel) cosmeticPicture->ShowSeasonLevel(card, level);
}

void RewardElement::Clear() {
  cardsFan->UnloadDrawn();
  songArtwork->CleanupArtwork();
  Setup(logic::RewardTemplateWrapper());
}

// ---- Pictures

std::string_view RewardElement::ShowCurrency(const CurrencyDefinition* currency) {
  currencyElement->Setup(currency);
  return STATE_REWARD_CURRENCY;
}

std::string_view RewardElement::ShowCards(const CardTemplate* card, int count) {
  if (!card) return kOther;
  cardsFan->Setup(*card, count);
  return STATE_REWARD_CARDS;
}

std::string_view RewardElement::ShowSong(const BeatmapTemplate* beatmap) {
  if (!beatmap) return kOther;
  songArtwork->Setup(beatmap->Song());
  if (songInfoElement) songInfoElement->Setup(*beatmap);
  return STATE_REWARD_BEATMAP;
}

std::string_view RewardElement::ShowCosmetic(const Cosmetic& cosmetic) {
  if (cosmetic.Kind().empty()) return kOther;
  cosmeticPicture->Owner()->SetActive(true);  // the pictures load only while the object is active
  cosmeticPicture->Setup(cosmetic);
  return cosmetic.callingCard ? STATE_REWARD_CALLINGCARD
         : cosmetic.trackSkin ? STATE_REWARD_TRACKSKIN
         : cosmetic.profileIcon
             ? STATE_REWARD_PROFILEICON
             : STATE_REWARD_EMOJI;
}

std::string_view RewardElement::ShowImage(assets::EngineAsset* image, std::string_view imageState) {
  dynamicImage->SetImage({.imageAsset = image});
  return image ? imageState : kOther;
}

std::string_view RewardElement::ShowBox(const GachaBoxTemplate* box) {
  return box ? ShowImage(GachaBoxExtensions::GetGachaBoxBakedImage(*box)) : kOther;
}

std::string_view RewardElement::ShowSeasonBox() {
  return gameConfig->SeasonSettings ? ShowImage(gameConfig->SeasonSettings->seasonBoxBakedImage()) : kOther;
}

std::string_view RewardElement::ShowCosmeticBox(const CosmeticGachaBoxRewardTemplate& box) {
  return ShowImage(ImageOf(box), STATE_REWARD_COSMETICBOX);
}

assets::EngineAsset* RewardElement::ImageOf(const CosmeticGachaBoxRewardTemplate& box) const {
  const CosmeticSettings* settings = gameConfig->CosmeticSettings.get();
  if (!settings) return nullptr;
  using Kind = logic::CosmeticRewardsSystem::CosmeticBoxType;
  assets::EngineAsset* image = nullptr;
  switch (cosmeticRewards->GetCosmeticBoxType(box)) {
    case Kind::TrackSkin: image = settings->skinBoxRewardImage(); break;
    case Kind::Emote: image = settings->emoteBoxRewardImage(); break;
    case Kind::Banner: image = settings->bannerBoxRewardImage(); break;
    case Kind::Avatar: image = settings->avatarBoxRewardImage(); break;
    case Kind::MixedMerch: break;
  }
  return image ? image : settings->defaultRewardImg();
}

}  // namespace lumaro
