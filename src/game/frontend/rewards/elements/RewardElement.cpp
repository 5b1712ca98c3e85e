#include "game/frontend/rewards/elements/RewardElement.h"

#include "game/frontend/boxes/GachaBoxExtensions.h"
#include "game/frontend/rewards/cosmetics/CosmeticPicture.h"
#include "game/frontend/rewards/elements/CardsFanElement.h"
#include "game/frontend/rewards/texts/RewardElementTexts.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyElement.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/theme/Face.h"
#include "game/ui/time/TimeElement.h"
#include "logic/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "model/config/boxes.h"
#include "model/config/cosmetics.h"
#include "model/config/events.h"
#include "model/config/game.h"

namespace lumaro {

using namespace config;

namespace {

constexpr std::string_view STATE_REWARD_CURRENCY = "reward_currency", STATE_REWARD_GACHABOX = "reward_gachabox",
                           STATE_REWARD_CARDS = "reward_cards", STATE_REWARD_BEATMAP = "reward_beatmap",
                           STATE_REWARD_HARDGATEPASS = "reward_hardgatepass", STATE_REWARD_COSMETIC = "reward_cosmetic",
                           STATE_REWARD_OTHER = "reward_other";

// Returns the cards of a reward. This includes boxes that always contain the same cards.
std::pair<const CardTemplate*, int> CardsOf(const BaseRewardTemplate* reward) {
  if (auto* cards = As<const CardRewardTemplate>(reward)) return {cards->card(), cards->amount};
  auto* box = As<const GachaBoxRewardTemplate>(reward);
  const auto* fixed = box ? logic::BaseRewardTemplateExtensions::TryExtractFixedCards(*box) : nullptr;
  return {fixed ? fixed->card() : nullptr, fixed ? fixed->count : 0};
}

std::string TextOfPass(int seconds) {
  return TimeElement::GenerateTextForTimeSpan(TimeSpan::FromSeconds(seconds)).ToString();
}

}  // namespace

void RewardElement::Setup(const logic::RewardTemplateWrapper& rewards, bool forceText) {
  verboseLabels |= forceText;
  rewardWrapper = rewards;
  state->ShowOnly(ShowPicture(rewards.FirstReward()));
  RefreshText();
  RefreshLabel();
}

void RewardElement::RefreshLabel() {
  if (!dynamicRewardLabel) return;
  const BaseRewardTemplate* reward = rewardWrapper.FirstReward();
  const auto* box = As<const GachaBoxRewardTemplate>(reward);
  if (box && !CardsOf(box).first)
    dynamicRewardLabel->SetLocalisedText(logic::BoxTests::TestIsCardBox(box->GachaBox()) ? "CASE" : "SONG");
  else dynamicRewardLabel->SetLocalisedText(As<const SeasonSongRewardTemplate>(reward) ? "SONG" : "");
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

std::string_view RewardElement::ShowPicture(const BaseRewardTemplate* reward) {
  if (!reward) return {};
  if (auto* money = As<const CurrencyRewardTemplate>(reward)) {
    currencyElement->Setup(money->Currency());
    return STATE_REWARD_CURRENCY;
  }
  if (const auto [card, count] = CardsOf(reward); card) {
    cardsFan->Setup(*card, count);
    return STATE_REWARD_CARDS;
  }
  if (auto* song = As<const BeatmapRewardTemplate>(reward); song && song->Beatmap()) {
    songArtwork->Setup(song->Beatmap()->Song());
    if (songInfoElement) songInfoElement->Setup(*song->Beatmap());
    return STATE_REWARD_BEATMAP;
  }
  if (const Cosmetic cosmetic = Cosmetic::Of(reward); !cosmetic.Kind().empty()) {
    cosmeticPicture->Owner()->SetActive(true);  // the pictures load only while the object is active
    cosmeticPicture->Setup(cosmetic);
    return STATE_REWARD_COSMETIC;
  }
  if (As<const HardGatePassRewardTemplate>(reward)) return STATE_REWARD_HARDGATEPASS;
  if (As<const SeasonSongRewardTemplate>(reward) && gameConfig->SeasonSettings)
    return ShowImage(gameConfig->SeasonSettings->seasonBoxBakedImage());
  if (auto* box = As<const GachaBoxRewardTemplate>(reward); box && box->GachaBox())
    return ShowImage(GachaBoxExtensions::GetGachaBoxBakedImage(*box->GachaBox()));
  if (auto* box = As<const CosmeticGachaBoxRewardTemplate>(reward)) return ShowImage(ImageOf(*box));
  return STATE_REWARD_OTHER;
}

std::string_view RewardElement::ShowImage(assets::EngineAsset* image) {
  dynamicImage->SetImage({.imageAsset = image});
  return image ? STATE_REWARD_GACHABOX : STATE_REWARD_OTHER;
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

void RewardElement::RefreshText() {
  const BaseRewardTemplate* reward = rewardWrapper.FirstReward();
  const int count = rewardWrapper.Count();
  const bool isMoney = As<const CurrencyRewardTemplate>(reward), isPass = As<const HardGatePassRewardTemplate>(reward);
  const bool amountMatters = reward && (isMoney || CardsOf(reward).first || count > 1);
  const bool hasBadge = reward && (isMoney || count > 1 || As<const GachaBoxRewardTemplate>(reward));
  countBadge->Owner()->SetActive(hasBadge);
  if (isPass) countBadge->SetText(TextOfPass(count));
  else if (hasBadge)
    countBadge->SetText(
        SwayLang::GetTranslator(isMoney ? "reward-amount" : "reward-count").Bind("amount", count).ToString());
  if (amountText)
    amountText->SetLocalisedText(reward && (verboseLabels || amountMatters) ? AmountLine(*reward, count) : "");
}

std::string RewardElement::AmountLine(const BaseRewardTemplate& reward, int count) const {
  if (As<const HardGatePassRewardTemplate>(&reward)) return Lang::Tran("reward-pass");
  const CardTemplate* card = CardsOf(&reward).first;
  if (card && !card->songTag()) return Lang::Tran("reward-wild-cards");
  if (card)
    return SwayLang::GetTranslator("reward-cards")
        .Bind("amount", count)
        .Bind("genre", texts->GetCardDisplayLang(card))
        .ToString();
  return texts->GetShortText(&reward);
}

}  // namespace lumaro
