#include "game/frontend/rewardinfo/texts/RewardElementTexts.h"

#include "game/frontend/rewardinfo/elements/RewardLook.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/songs.h"
#include "model/vantor.model/boxes.h"

namespace lumaro {

using namespace config;

static std::string NameOfKind(const SongTag* tag, const SongDifficulty* difficulty) {
  if (const SongGenreTemplate* genre = logic::GetGenreTemplate(tag)) return Lang::Tran(genre->displayStringLoc());
  const SongDifficultyGameTemplate* level = logic::GetGameDifficultyTemplate(difficulty);
  return level && level->nameLoc() ? Lang::Tran(level->nameLoc()) : "";
}

std::string RewardElementTexts::GetShortText(const BaseRewardTemplate* reward) const {
  if (!reward) return {};
  const RewardLook& look = RewardLook::Of(*reward);
  return look.shortText ? look.shortText(*reward, *this) : look.longText(*reward, *this);
}

std::string RewardElementTexts::GetLongText(const BaseRewardTemplate* reward) const {
  return reward ? RewardLook::Of(*reward).longText(*reward, *this) : "";
}

std::string RewardElementTexts::GetCardRewardLongString(const CardTemplate* card) const {
  if (card && !card->CaseChoices_id.empty()) return Lang::Tran("tourpass-card-wildcard-genre-tooltip");
  const std::string kind = GetCardDisplayLang(card);
  return SwayLang::GetTranslator("gacha-box-card-genre-desc").Bind("genre", kind).ToString();
}

std::string RewardElementTexts::GetCardDisplayLang(const CardTemplate* card) const {
  if (!card) return {};
  if (card->songTag() || card->difficulty()) return NameOfKind(card->songTag(), card->difficulty());
  if (!card->CaseChoices_id.empty()) return Lang::Tran("tourpass-card-wildcard-genre-tooltip");
  for (const CaseTemplate& each : gameConfig->CardBoxes)
    if (each.card() == card) return Lang::Tran(each.displayNameLoc());
  return {};
}

std::string RewardElementTexts::TextOfBox(const Translation* text, const GachaBoxTemplate& box) const {
  std::string kind;
  if (box.DropCards)
    kind = box.DropCards->fixedCards.empty() ? "" : GetCardDisplayLang(box.DropCards->fixedCards[0].card());
  else if (box.BeatmapPicker) kind = NameOfKind(box.BeatmapPicker->SongTag(), box.BeatmapPicker->Difficulty());
  return SwayLang::GetTranslator(text).Bind("genre", kind).ToString();
}

std::string RewardElementTexts::IdOfCosmeticBox(const CosmeticGachaBoxRewardTemplate& box) const {
  using Kind = logic::CosmeticRewardsSystem::CosmeticBoxType;
  switch (cosmeticRewards->GetCosmeticBoxType(box)) {
    case Kind::TrackSkin: return "new-cosmetic-skin";
    case Kind::Emote: return "new-cosmetic-emote";
    case Kind::Banner: return "new-cosmetic-banner";
    case Kind::Avatar: return "new-cosmetic-avatar";
    case Kind::MixedMerch: break;
  }
  return "new-cosmetic";
}

}  // namespace lumaro
