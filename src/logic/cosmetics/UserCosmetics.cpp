#include "logic/cosmetics/UserCosmetics.h"

#include "core/text/Utf16.h"
#include "data/ProtoInput.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/SongEvents.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/profile/UserRoosters.h"
#include "logic/requirements/Requirements.h"
#include "logic/utilities/HashBuilder.h"
#include "model/config/game.h"
#include "model/config/songs.h"
#include "model/vantor.model/seasons.h"

namespace lumaro::logic {

using Ids = std::vector<std::uint32_t>;

// ---- Emojis

Ids UserEmojis::StartingIds() const { return emojis->Settings ? emojis->Settings->startingEmojis_id : Ids(); }

void UserEmojis::Cmd_OnSessionStarted() {
  Ids& legacy = data->unlockedEmojis_legacy_id;
  for (Id id : legacy)
    if (DoesExist(id) && !IsUnlocked(id)) Append(id);
  std::erase_if(legacy, [&](Id id) { return DoesExist(id); });
  Cmd_AddStarting();
}

// ---- Calling cards

Ids UserCallingCards::StartingIds() const {
  return cards->CallingCardSettings ? cards->CallingCardSettings->StartingCallingCards_id : Ids();
}

Ids UserCallingCards::OwnedIds() {
  Ids ids;
  for (const model::CallingCardTO& card : data->unlockedCallingCards) ids.push_back(card.template_id);
  return ids;
}

int UserCallingCards::HashCode() {
  HashBuilder hash{CosmeticCollection::HashCode()};
  for (const model::CallingCardTO& card : data->unlockedCallingCards) hash.AddInt(card.seasonLevel);
  return visuals->CallingCard() ? hash.AddUint(visuals->CallingCard()->template_id) : hash.HashCode;
}

const config::CallingCardTemplate* UserCallingCards::GenerateStartingBannerFromPlayerClide(
    std::string_view clide) const {
  Ids ids = StartingIds();
  return ids.empty() ? nullptr
                     : Content().ById(ids[std::uint32_t(core::StringHash32(core::ToUtf16(clide))) % ids.size()]);
}

model::CallingCardTO* UserCallingCards::Find(Id card) const {
  for (model::CallingCardTO& mine : data->unlockedCallingCards)
    if (mine.template_id == card) return &mine;
  return nullptr;
}

void UserCallingCards::Append(Id id) {
  auto card = New<model::CallingCardTO>(data->Root());
  card->template_id = id;
  data->unlockedCallingCards.Add(card);
}

void UserCallingCards::Cmd_Unlock(Id id, Transaction* transaction, TransactionStep* parentStep, RewardSource source) {
  CosmeticCollection::Cmd_Unlock(id, transaction, parentStep, source);
  if (const Card* card = Content().ById(id))
    Cmd_SetCallingCardSeasonLevel(*card, EnsureRecord(profileTO->seasons, profileTO->Root())->levelIndex);
  events->Dispatch(BasicProfileInfoChangedEvent{});
}

void UserCallingCards::Cmd_OnSessionStarted() {
  Cmd_AddStarting();
  if (!visuals->CallingCard() || !visuals->CallingCard()->template_()) SubCmd_SetNewRandomCallingCard();
}

void UserCallingCards::SubCmd_SetNewRandomCallingCard() {
  if (std::optional<Id> card = PickForPlayer()) Cmd_SetCallingCard(*card);
}

// If the equipped card was removed from the game, Cmd_OnSessionStarted replaces it later.
void UserCallingCards::AfterRemoval(Id) {
  if (!visuals->CallingCard()) SubCmd_SetNewRandomCallingCard();
}

void UserCallingCards::Cmd_Migrate15_to_16() {
  Cmd_AddStarting();
  if (visuals->CallingCard()) return;
  if (std::optional<Id> card = PickForPlayer()) visuals->Cmd_SetCallingCard(DeepCopy(*Find(*card)));
}

void UserCallingCards::Cmd_SetCallingCard(Id card) {
  const model::CallingCardTO* mine = Find(card);
  if (!mine) return;
  visuals->Cmd_SetCallingCard(DeepCopy(*mine));
  events->Dispatch(BasicProfileInfoChangedEvent{});
}

void UserCallingCards::Cmd_SetCallingCardSeasonLevel(const Card& card, int seasonLevel) {
  model::CallingCardTO *mine = Find(card.id), *shown = visuals->CallingCard();
  if (!mine || !card.showsSeasonLevel) return;
  mine->seasonLevel = seasonLevel;
  if (!shown || shown->template_id != card.id) return;
  shown->seasonLevel = seasonLevel;
  events->Dispatch(BasicProfileInfoChangedEvent{});
}

// ---- Profile icons

Ids UserProfileIcons::StartingIds() const {
  return icons->ProfileIconSettings ? icons->ProfileIconSettings->startingProfileIcons_id : Ids();
}

int UserProfileIcons::HashCode() {
  HashBuilder hash{CosmeticCollection::HashCode()};
  return visuals->ProfileIcon() ? hash.AddUint(visuals->ProfileIcon()->id) : hash.HashCode;
}

void UserProfileIcons::Cmd_EnsureIconSet() {
  Cmd_AddStarting();
  if (std::optional<Id> icon = visuals->ProfileIcon() ? std::nullopt : PickForPlayer())
    visuals->Cmd_SetProfileIcon(*icon);
}

void UserProfileIcons::SubCmd_SetNewRandomProfileIcon() {
  if (std::optional<Id> icon = PickForPlayer()) Cmd_SetProfileIcon(*icon);
}

void UserProfileIcons::AfterRemoval(Id) {
  if (!visuals->ProfileIcon()) SubCmd_SetNewRandomProfileIcon();
}

void UserProfileIcons::Cmd_SetProfileIcon(Id icon) {
  visuals->Cmd_SetProfileIcon(icon);
  events->Dispatch(BasicProfileInfoChangedEvent{});
}

// ---- Track skins

Ids UserTrackSkins::StartingIds() const { return settings->startingTrackSkins_id; }
UserTrackSkins::Skin* UserTrackSkins::GetDefaultTrackSkinTemplate() const { return Content().ById(DefaultSkin()); }

int UserTrackSkins::HashCode() {
  HashBuilder hash{CosmeticCollection::HashCode()};
  hash.AddUint(record->Data().globalSkin_id);
  for (const model::SkinSetToGenreTO& entry : record->Data().skinsSetToGenres) {
    hash.AddUint(entry.genre_id);
    hash.AddUint(entry.skin_id);
  }
  return hash.HashCode;
}

bool UserTrackSkins::IsTrackSkinFeatureUnlocked() {
  if (!isFeatureUnlocked && featureFlags->TrackSkinsEnabled() && skins->TrackSkinSettings)
    isFeatureUnlocked = requirements->IsRequirementsMet(settings->unlockRequirement.get());
  return isFeatureUnlocked;
}

bool UserTrackSkins::ShouldShowTrackSkinFeatureUnlockedFtue() {
  const config::FtueFlag* seen =
      gameConfig->CosmeticSettings ? gameConfig->CosmeticSettings->trackSkinUnlockSeenFlag() : nullptr;
  return !ftueFlags->IsFlagSet(seen) && IsTrackSkinFeatureUnlocked();
}

std::vector<UserTrackSkins::Skin*> UserTrackSkins::GetTrackSkins(const Genre* genre, bool ownedOnly) {
  std::vector<Skin*> found;
  auto add = [&](Skin& skin) {
    bool isForPreview = &skin == GetDefaultForPreviewingTrackSkinTemplate();
    if (!isForPreview && (skin.genreLimits_id.empty() || (genre && Contains(skin.genreLimits_id, genre->id))))
      found.push_back(&skin);
  };
  if (ownedOnly)
    for (Skin* skin : Unlocked()) add(*skin);
  else
    for (Skin& skin : Content()) add(skin);
  return found;
}

model::SkinSetToGenreTO* UserTrackSkins::Find(Id genre) {
  for (model::SkinSetToGenreTO& entry : record->Data().skinsSetToGenres)
    if (entry.genre_id == genre) return &entry;
  return nullptr;
}

UserTrackSkins::Skin* UserTrackSkins::GetSelectedTrackSkinForGenre(const Genre* genre) {
  return featureFlags->TrackSkinsEnabled()
             ? GetSelectedTrackSkinForGenre(genre, /*fallbackToGlobalSkin=*/true)
             : nullptr;
}
UserTrackSkins::Skin* UserTrackSkins::GetSelectedTrackSkinForGenre(const Genre* genre, bool fallbackToGlobalSkin) {
  if (const auto* entry = genre ? Find(genre->id) : nullptr) return entry->skin();
  return fallbackToGlobalSkin ? record->Data().globalSkin() : nullptr;
}

void UserTrackSkins::Cmd_SetTrackSkinForGenre(Id genre, Id skin) {
  Ptr<model::SkinSetToGenreTO> entry = Find(genre);
  if (!entry) {
    entry = New<model::SkinSetToGenreTO>(record->Data().Root());
    entry->genre_id = genre;
    record->Data().skinsSetToGenres.Add(entry);
  }
  entry->skin_id = skin;
  if (skin != 0) roosters->Cmd_MarkSeen(GetNewRoosterQueryFor(skin));
}

void UserTrackSkins::BeforeRemoval(Id id) {
  for (const Genre& genre : gameConfig->SongGenres) {
    const Skin* shown = GetSelectedTrackSkinForGenre(&genre);
    if (!shown || shown->id == id) Cmd_SetTrackSkinForGenre(genre.id, DefaultSkin());
  }
  Id global = record->Data().globalSkin_id;
  if (global == 0 || global == id) Cmd_SetGlobalTrackSkin(DefaultSkin());
}

void UserTrackSkins::Cmd_OnSessionStarted() {
  Cmd_AddStarting();
  if (skins->TrackSkinSettings) {
    const Ids& genres = settings->genres_id;
    const Id global = record->Data().globalSkin_id;  // chosen when there was one skin for all songs
    for (Id genre : genres)
      if (!Find(genre)) Cmd_SetTrackSkinForGenre(genre, global != 0 ? global : DefaultSkin());
    auto& entries = record->Data().skinsSetToGenres;
    if (featureFlags->RemoveNullOrNonTrackedGenreSkinsFromProfile())
      for (std::size_t i = entries.size(); i-- > 0;)
        if (!Contains(genres, entries[i].genre_id)) entries.RemoveAt(i);
  }
  if (!record->Data().globalSkin()) Cmd_SetGlobalTrackSkin(DefaultSkin());
}

// The limits may have changed after the player chose the skins.
void UserTrackSkins::Cmd_SanitiseTrackSkins() {
  if (featureFlags->TrackSkinsEnabled()) Cmd_SanitiseSteps();
  else
    for (auto* step : transactions->GetUnseenSteps<TrackSkinUnlockedTransactionStep>())
      transactions->MarkTransactionStepSeen(*step);
  for (model::SkinSetToGenreTO& entry : record->Data().skinsSetToGenres) {
    const Skin* skin = entry.skin();
    if (skin && !skin->genreLimits_id.empty() && !Contains(skin->genreLimits_id, entry.genre_id))
      Cmd_SetTrackSkinForGenre(entry.genre_id, DefaultSkin());
  }
  if (const Skin* global = record->Data().globalSkin(); global && !global->genreLimits_id.empty())
    Cmd_SetGlobalTrackSkin(DefaultSkin());
}

void UserTrackSkins::Cmd_ClearOwnedTrackSkins() {
  record->Data().owned_id.clear();
  if (GetDefaultTrackSkinTemplate()) Append(DefaultSkin());
}

}  // namespace lumaro::logic
