#include "game/frontend/profile/customisations/ProfileCosmeticElements.h"

#include "core/collections/ListQueries.h"
#include "core/text/Ascii.h"
#include "data/Table.h"
#include "game/assets/emoji/StreamableEmoji.h"
#include "game/frontend/players/looks/CallingCardElement.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/text/Lang.h"
#include "game/ui/images/ContextImages.h"
#include "logic/cosmetics/CosmeticCollection.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/SongEvents.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/liveopsemojiconfig.h"
#include "model/liveopsprofileiconconfig.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.model.h"

namespace lumaro {

namespace {

using Ids = std::vector<std::uint32_t>;

template <class TReward>
void AddSeasonRewards(logic::UserSeasons& seasons, std::uint32_t TReward::* cosmetic, Ids& ids) {
  if (!seasons.ActiveSeason()) return;
  for (const auto& level : seasons.ActiveSeason()->levels)
    for (config::BaseRewardTemplate* reward : {level.freeReward.get(), level.premiumReward.get()})
      if (auto* ofThisKind = As<TReward>(reward)) ids.push_back(ofThisKind->*cosmetic);
}

// Groups the items by cosmetic set, in the order of the sets. Within a set they are sorted by their labels.
template <class TGroup, class TCollection, class TSet>
std::vector<TGroup> BySets(TCollection& collection, const Ids& alsoShown, const Table<TSet>& sets,
                           std::uint32_t defaultSet) {
  std::vector<const TSet*> ordered;
  for (const TSet& set : sets) ordered.push_back(&set);
  SortStable(ordered, [](const TSet* a, const TSet* b) { return a->SortOrder <=> b->SortOrder; });

  std::vector<TGroup> groups;
  for (const TSet* set : ordered) {
    Ids ids;
    for (const auto& row : collection.Content()) {
      const bool isInSet = (row.set() ? row.set_id : defaultSet) == set->id;
      if (isInSet && (collection.IsUnlocked(row.id) || Exists(alsoShown, row.id))) ids.push_back(row.id);
    }
    auto labelOf = [&](std::uint32_t id) { return ToLowerAscii(collection.Content().ById(id)->idLabel); };
    SortStable(ids, [&](std::uint32_t a, std::uint32_t b) { return labelOf(a) <=> labelOf(b); });
    groups.push_back({set->id, Lang::Tran(set->TitleLoc()), ids});
  }
  return groups;
}

}  // namespace

// ---- Avatars

logic::CosmeticCollection& ProfileIconElements::Collection() { return *userProfileIcons; }
Ptr<config::BaseActionTemplate> ProfileIconElements::LockedBubble() const {
  return gameConfig->CosmeticSettings ? gameConfig->CosmeticSettings->lockedCosmeticBubbleActionEventsAndBox : nullptr;
}

bool ProfileIconElements::CleansUp() const { return featureFlags->CleanUpCustomisationProfiles(); }
bool ProfileIconElements::IsChosen(Id id, Id) { return userPlayerVisuals->Data().profileIcon_id == id; }

std::vector<CosmeticElements::Group> ProfileIconElements::Groups() {
  const auto& settings = liveOpsProfileIconConfig->ProfileIconSettings;
  if (!settings) return {};
  Ids shown = settings->iconsToDisplayInCollection_id;
  AddSeasonRewards(*userSeasons, &config::ProfileIconRewardTemplate::profileIcon_id, shown);
  return BySets<Group>(*userProfileIcons, shown, gameConfig->ProfileIconSets, settings->defaultSet_id);
}

void ProfileIconElements::Dress(CosmeticElement& element, Id id, Id) {
  element.GetComponentInChildren<DynamicContextImage>()->SetImage(
      {.streamingImage = userProfileIcons->Content().ById(id)->icon});
}

void ProfileIconElements::Choose(Id id, Id group) {
  if (IsChosen(id, group)) return;
  auto audit = New<commands::SetProfileIcon_VexorAudit>(gameConfig->Root());
  audit->profileIcon_id = id;
  vexorClient->Execute(audit);
  profileChanged->Dispatch({});
}

// ---- Banners

logic::CosmeticCollection& ProfileScreenCallingCardElements::Collection() { return *userCallingCards; }
Ptr<config::BaseActionTemplate> ProfileScreenCallingCardElements::LockedBubble() const {
  return gameConfig->CallingCardSettings ? gameConfig->CallingCardSettings->lockedCallingCardBubble : nullptr;
}

bool ProfileScreenCallingCardElements::CleansUp() const { return featureFlags->CleanUpCustomisationBanners(); }

bool ProfileScreenCallingCardElements::IsChosen(Id id, Id) {
  return userPlayerVisuals->CallingCard() && userPlayerVisuals->CallingCard()->template_id == id;
}

std::vector<CosmeticElements::Group> ProfileScreenCallingCardElements::Groups() {
  if (!gameConfig->CallingCardSettings) return {};
  Ids shown;
  AddSeasonRewards(*userSeasons, &config::CallingCardRewardTemplate::callingCard_id, shown);
  return BySets<Group>(
      *userCallingCards, shown, gameConfig->CallingCardSets, gameConfig->CallingCardSettings->DefaultSet_id);
}

void ProfileScreenCallingCardElements::Dress(CosmeticElement& element, Id id, Id) {
  Ptr<model::CallingCardTO> owned;
  for (model::CallingCardTO& card : profile->callingCards->unlockedCallingCards)
    if (card.template_id == id) owned = &card;
  element.GetComponentInChildren<CallingCardElement>()->Setup(userCallingCards->Content().ById(id), owned);
}

void ProfileScreenCallingCardElements::Choose(Id id, Id group) {
  roostersClient->SetSeen(userCallingCards->GetNewRoosterQueryFor(id));
  if (IsChosen(id, group)) return;
  auto audit = New<commands::SetCallingCard_VexorAudit>(gameConfig->Root());
  audit->callingCard_id = id;
  vexorClient->Execute(audit);
  profileChanged->Dispatch({});
}

void ProfileScreenCallingCardElements::MarkRoostersSeen() {
  if (NewCount() == 0) return;
  CosmeticElements::MarkRoostersSeen();
  profileChanged->Dispatch({});
}

// ---- Emotes

logic::CosmeticCollection& ProfileScreenEmotesElements::Collection() { return *userEmojis; }
Ptr<config::BaseActionTemplate> ProfileScreenEmotesElements::LockedBubble() const {
  return gameConfig->CosmeticSettings
             ? gameConfig->CosmeticSettings->lockedCosmeticBubbleActionTourpassAndBox
             : nullptr;
}

bool ProfileScreenEmotesElements::CleansUp() const { return featureFlags->CleanUpCustomisationEmotes(); }

std::vector<CosmeticElements::Group> ProfileScreenEmotesElements::Groups() {
  if (!gameConfig->EmojiSettings || !liveOpsEmojiConfig->Settings) return {};
  Ids shown = liveOpsEmojiConfig->Settings->emojisToDisplayInCollection_id;
  AddSeasonRewards(*userSeasons, &config::EmojiRewardTemplate::emoji_id, shown);
  return BySets<Group>(*userEmojis, shown, gameConfig->EmojiSets, gameConfig->EmojiSettings->DefaultSet_id);
}

void ProfileScreenEmotesElements::Dress(CosmeticElement& element, Id id, Id) {
  element.GetComponentInChildren<StreamableEmoji>()->Setup(userEmojis->Content().ById(id));
}

}  // namespace lumaro
