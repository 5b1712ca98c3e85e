/*
 * Finds the words that describe a reward, in a short and a long form. Both methods test the
 * reward's type step by step, and the first match decides. The short form falls back to the long
 * one for kinds it does not know, and the long form ends in empty text, so callers must be ready
 * for an empty string. Texts about boxes and cards share the helpers that name a genre or a
 * difficulty. Cosmetic boxes share one id, from which the long form derives its own.
 */
#include "game/frontend/rewards/texts/RewardElementTexts.h"

#include "game/ui/time/TimeElement.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/songs.h"

namespace lumaro {

using namespace config;

// Gives empty text for an id without a translation, so a missing long text leaves a blank and not
// a raw id.
static std::string IfTranslated(const std::string& id) { return Lang::HasTran(id) ? Lang::Tran(id) : ""; }

// The genre wins if both are given. The difficulty is used only when the tag leads to no genre,
// and a level without a name gives empty text.
static std::string NameOfKind(const SongTag* tag, const SongDifficulty* difficulty) {
  if (const SongGenreTemplate* genre = logic::GetGenreTemplate(tag)) return Lang::Tran(genre->displayStringLoc());
  const SongDifficultyGameTemplate* level = logic::GetGameDifficultyTemplate(difficulty);
  return level && level->nameLoc() ? Lang::Tran(level->nameLoc()) : "";
}

std::string RewardElementTexts::GetShortText(const BaseRewardTemplate* reward) const {
  // A reward whose box is missing fails this test and runs on to GetLongText, which makes the same
  // check and ends in empty text.
  if (auto* box = As<const GachaBoxRewardTemplate>(reward); box && box->GachaBox())
    return TextOfBox(box->GachaBox()->nameLoc(), *box->GachaBox());
  if (As<const CardRewardTemplate>(reward)) return Lang::Tran("new-cards");
  if (auto* money = As<const CurrencyRewardTemplate>(reward); money && money->Currency())
    return Lang::Tran(money->Currency()->NameLoc());
  if (As<const SeasonSongRewardTemplate>(reward))
    return Lang::Tran("gacha-box-templates-totaliserbox-tourpass-season1-box-name");
  if (As<const CallingCardRewardTemplate>(reward)) return Lang::Tran("new-banner");
  if (As<const EmojiRewardTemplate>(reward)) return Lang::Tran("new-emote");
  if (As<const TrackSkinRewardTemplate>(reward)) return Lang::Tran("new-skin");
  if (As<const ProfileIconRewardTemplate>(reward)) return Lang::Tran("new-profile-icon");
  if (auto* box = As<const CosmeticGachaBoxRewardTemplate>(reward)) return Lang::Tran(IdOfCosmeticBox(*box));
  // Song rewards and hard gate passes have no short form of their own and get their text here.
  return GetLongText(reward);
}

std::string RewardElementTexts::GetLongText(const BaseRewardTemplate* reward) const {
  if (auto* boxReward = As<const GachaBoxRewardTemplate>(reward); boxReward && boxReward->GachaBox()) {
    const GachaBoxTemplate& box = *boxReward->GachaBox();
    // A box without a description is described by its name. The same holds for currencies below.
    return TextOfBox(box.descLoc() ? box.descLoc() : box.nameLoc(), box);
  }
  if (auto* cards = As<const CardRewardTemplate>(reward)) return GetCardRewardLongString(cards->card());
  if (auto* money = As<const CurrencyRewardTemplate>(reward); money && money->Currency())
    return Lang::Tran(money->Currency()->DescLoc() ? money->Currency()->DescLoc() : money->Currency()->NameLoc());
  // The translation is part of the condition, so without it the reward drops through the other
  // tests to the empty text at the end.
  if (auto* pass = As<const HardGatePassRewardTemplate>(reward);
      pass && Lang::HasTran("season-pass-reward-hardgatepass"))
    return SwayLang::GetTranslator("season-pass-reward-hardgatepass")
        .Bind("duration", TimeElement::GenerateTextForTimeSpan(pass->duration()).ToString())
        .ToString();
  if (auto* beatmap = As<const BeatmapRewardTemplate>(reward); beatmap && Lang::HasTran("season-pass-reward-beatmap")) {
    const SongTemplate* song = beatmap->Beatmap() ? beatmap->Beatmap()->Song() : nullptr;
    // Either the beatmap or its song can be missing, and there is then no title or artist to bind.
    if (!song) return {};
    return SwayLang::GetTranslator("season-pass-reward-beatmap")
        .Bind("title", song->SongTitleLoc())
        .Bind("artist", song->SongArtistLoc())
        .ToString();
  }
  if (As<const SeasonSongRewardTemplate>(reward))
    return Lang::Tran("gacha-box-templates-totaliserbox-tourpass-season7-box-tooltip");
  if (As<const CallingCardRewardTemplate>(reward)) return IfTranslated("season-pass-reward-callingcard");
  if (As<const EmojiRewardTemplate>(reward)) return IfTranslated("season-pass-reward-emoji");
  // The suffix is added to the short id: a skin box gives "new-cosmetic-skin" and so looks up
  // "new-cosmetic-skin-reward-long".
  if (auto* box = As<const CosmeticGachaBoxRewardTemplate>(reward))
    return IfTranslated(IdOfCosmeticBox(*box) + "-reward-long");
  if (As<const ProfileIconRewardTemplate>(reward)) return IfTranslated("new-profile-icon-reward-long");
  return {};
}

std::string RewardElementTexts::GetCardRewardLongString(const CardTemplate* card) const {
  // A card with choices gets a complete text of its own. This is tested before the genre, whereas
  // GetCardDisplayLang tests the genre or difficulty first, so a card with both is worded
  // differently by the two methods.
  if (card && !card->CaseChoices_id.empty()) return Lang::Tran("tourpass-card-wildcard-genre-tooltip");
  // A null card gets this far and yields an empty kind, so the sentence is still built, with
  // nothing in place of the genre.
  const std::string kind = GetCardDisplayLang(card);
  return SwayLang::GetTranslator("gacha-box-card-genre-desc").Bind("genre", kind).ToString();
}

std::string RewardElementTexts::GetCardDisplayLang(const CardTemplate* card) const {
  if (!card) return {};
  // A tag or difficulty settles the matter even if its name turns out empty. The choices and the
  // card boxes are then not consulted.
  if (card->songTag() || card->difficulty()) return NameOfKind(card->songTag(), card->difficulty());
  if (!card->CaseChoices_id.empty()) return Lang::Tran("tourpass-card-wildcard-genre-tooltip");
  // Last resort: the card is named after the first configured case that holds this very card,
  // compared by pointer.
  for (const CaseTemplate& each : gameConfig->CardBoxes)
    if (each.card() == card) return Lang::Tran(each.displayNameLoc());
  return {};
}

// Fills the genre into a box's text. Only the first fixed card counts, so a box with several is
// named after that one.
std::string RewardElementTexts::TextOfBox(const Translation* text, const GachaBoxTemplate& box) const {
  std::string kind;
  // Dropped cards take precedence over the beatmap picker. If the fixed cards are empty, the kind
  // stays empty and the picker is not asked.
  if (box.DropCards)
    kind = box.DropCards->fixedCards.empty() ? "" : GetCardDisplayLang(box.DropCards->fixedCards[0].card());
  else if (box.BeatmapPicker) kind = NameOfKind(box.BeatmapPicker->SongTag(), box.BeatmapPicker->Difficulty());
  // The kind is bound even when it is empty, so a text that mentions the genre does not keep an
  // unfilled placeholder.
  return SwayLang::GetTranslator(text).Bind("genre", kind).ToString();
}

std::string RewardElementTexts::IdOfCosmeticBox(const CosmeticGachaBoxRewardTemplate& box) const {
  using Kind = logic::CosmeticRewardsSystem::CosmeticBoxType;
  switch (cosmeticRewards->GetCosmeticBoxType(box)) {
    case Kind::TrackSkin: return "new-cosmetic-skin";
    case Kind::Emote: return "new-cosmetic-emote";
    case Kind::Banner: return "new-cosmetic-banner";
    case Kind::Avatar: return "new-cosmetic-avatar";
    // A mixed box has no single kind to name, so it leaves the switch and gets the general id
    // below.
    case Kind::MixedMerch: break;
  }
  return "new-cosmetic";
}

}  // namespace lumaro
