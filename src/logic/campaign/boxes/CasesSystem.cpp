#include "logic/campaign/boxes/CasesSystem.h"

#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestoneGachaBoxes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserRandoms.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/requirements/Requirements.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"

namespace lumaro::logic {

using Songs = CasesSystem::CaseUnlockData;

void CasesSystem::ClearCaches() {
  unlockData.clear();
  events->Dispatch(CaseSystemCacheClearedEvent{});
}

void CasesSystem::ClearCacheIfRequiredToView(const Case* which) {
  if (which && which->card() && which->card()->GiveLikedSong) unlockData.erase(which);
}

// The phone shows all cases. The server only needs a few of them.
void CasesSystem::GetOrCreateAllUnlockData() {
  if (!VexorEnvironment::IsInClientBuild() || !gameConfig->CaseSettings) return;
  for (const Case* which : gameConfig->CaseSettings->allCardBoxes()) GetOrCreateUnlockData(which);
}

// The songs only change with the player's songs, but a case can open at any time. The server finds out at each command,
// so the phone must not remember an earlier answer.
const Songs* CasesSystem::GetOrCreateUnlockData(const Case* which) {
  if (!which || !which->card()) return nullptr;
  const bool isOpen = requirements->IsRequirementsMet(which->requirement.get()) || ftueFlags->IsSkipTutorialFlagSet();
  if (auto known = unlockData.find(which); known != unlockData.end() && known->second.IsOpen == isOpen)
    return &known->second;
  return &(unlockData[which] = Create(*which, isOpen));
}

CasesSystem::CaseStateUI CasesSystem::GetCaseStateForUI(const Case* which) {
  const Songs* songs = GetOrCreateUnlockData(which);
  return songs ? songs->CaseStateForUI : CaseStateUI::ErrorInvalid;
}
bool CasesSystem::CanGetMoreCasesOfType(const Case* which) {
  const Songs* songs = GetOrCreateUnlockData(which);
  return songs && songs->CanAddMoreCards;
}
bool CasesSystem::HasGivenItsLastSong(const Case* which) {
  const Songs* songs = GetOrCreateUnlockData(which);
  return songs && songs->CaseStateForUI == CaseStateUI::AllSongsOwned && songs->LockedSongsForUI.empty() &&
         !which->card()->GiveDeluxeSong;  // the player can earn more deluxe songs
}
bool CasesSystem::CanGetMoreCardsOfType(const Card* card) {
  return card && (AnyOf(card->CaseChoices(), [&](const Case* choice) { return CanGetMoreCasesOfType(choice); }) ||
                  CanGetMoreCasesOfType(GetCaseForCard(card)));
}

config::CaseTemplate* CasesSystem::GetCaseForCard(const Card* card) const {
  if (card)
    for (Case& which : gameConfig->CardBoxes)
      if (which.card_id == card->id) return &which;
  return nullptr;
}

bool CasesSystem::WillUnlockCaseAfterAddingCardCount(const Card& card, int amountToAdd) const {
  const Case* which = GetCaseForCard(&card);
  return which &&
         amountToAdd + userCases->GetCardCountForCase(which) >= userCases->GetCardCountRequiredToOpenCase(which);
}

void CasesSystem::DebugTesting_SetAll_CanAddMoreCards(const std::optional<std::vector<Case*>>& casesToMarkAddable) {
  for (Case& which : gameConfig->CardBoxes)
    if (GetOrCreateUnlockData(&which))
      unlockData[&which].CanAddMoreCards = !casesToMarkAddable || Contains(*casesToMarkAddable, &which);
}

void CasesSystem::LogDebugInformation() const { userCases->LogDebugInformation(); }

// ---- The songs of a case

static std::optional<VenueUnlockInfo> Copy(const VenueUnlockInfo* info) {
  return info ? std::optional(*info) : std::nullopt;
}

static std::vector<CasesSystem::BeatmapAndUnlockData> WithoutUnlockInfo(const std::vector<BeatmapTemplate*>& beatmaps) {
  std::vector<CasesSystem::BeatmapAndUnlockData> songs;
  for (BeatmapTemplate* beatmap : beatmaps) songs.push_back({beatmap, {}});
  return songs;
}

Songs CasesSystem::Create(const Case& which, bool isOpen) {
  const Card& card = *which.card();
  Songs songs;
  songs.IsOpen = isOpen;
  auto finish = [&](bool canAddMoreCards, CaseStateUI otherwise) {
    songs.CanAddMoreCards = canAddMoreCards;
    songs.CaseStateForUI = canAddMoreCards ? CaseStateUI::CanAdd : otherwise;
    return songs;
  };
  if (!isOpen) {
    if (!campaignSongs->FindIfAnyUnownedBeatmapsInUserCampaign())
      return finish(/*canAddMoreCards=*/false, CaseStateUI::AllSongsOwned);
    auto* condition =
        GameConfigMetaLogicExtensions::FindRequirementItem<config::RequireStarMilestone>(which.requirement.get());
    if (StarMilestoneTemplate* milestone = condition ? condition->starMilestone() : nullptr)
      songs.FirstLockedSongAvailableForUI =
          VenueUnlockInfo{milestone, UserStarMilestones::VenueOf(milestone), milestone->starsRequired};
    return finish(/*canAddMoreCards=*/false, CaseStateUI::SongsNotAvailableYet);
  }
  if (card.GiveLikedSong) {
    std::vector<BeatmapTemplate*> wishes = likedBeatmaps->GetLikedBeatmaps();
    std::erase_if(wishes, [&](const BeatmapTemplate* beatmap) { return !beatmap || userBeatmaps->IsOwned(beatmap); });
    songs.AvailableSongs = WithoutUnlockInfo(wishes);
    return finish(campaignSongs->FindIfAnyUnownedBeatmapsInUserCampaign(), CaseStateUI::AllSongsOwned);
  }
  if (card.GiveDeluxeSong) {
    songs.AvailableSongs = songs.AvailableSongsWithAllocatedRemoved =
        WithoutUnlockInfo(deluxeBeatmaps->UnlockableDeluxeBeatmaps());
    return finish(!songs.AvailableSongs.empty(), CaseStateUI::AllSongsOwned);
  }
  const config::GachaBoxTemplate* box = which.gachaBoxToGenerate();
  bool isCurated =
      box && box->BeatmapPicker &&
      AnyOf(box->BeatmapPicker->SelectionGroups, [](auto& group) { return !group.CuratedSongs_id.empty(); });
  if (isCurated) AddFromCuratedBox(songs, *box);
  else AddFromCampaign(songs, card);
  songs.CanAddMoreCards = !songs.AvailableSongsWithAllocatedRemoved.empty();
  return songs;
}

// Looks at the next box without using a seed.
void CasesSystem::AddFromCuratedBox(Songs& songs, const config::GachaBoxTemplate& box) {
  auto selection = picker->Evaluate(box.BeatmapPicker.get(), VexorRandom(randoms->GetCurrentRandomGachaSeed() + 1));
  for (BeatmapTemplate* beatmap : selection->beatmapPool()) {
    BeatmapAndUnlockData song{beatmap, Copy(campaignSongs->FindUnlockInfoForBeatmap(beatmap))};
    songs.AvailableSongs.push_back(song);
    if (beatmap && !Contains(selection->beatmaps_id, beatmap->id))
      songs.AvailableSongsWithAllocatedRemoved.push_back(song);
  }
  songs.DataSortedForUI = true;
  songs.CaseStateForUI = CaseStateUI::CanAdd;
}

static bool IsFor(const config::CardTemplate& card, const BeatmapTemplate& beatmap) {
  bool isGenre = card.songTag_id != 0 && beatmap.Song() && Contains(beatmap.Song()->GenreTags_id, card.songTag_id);
  return isGenre || (card.difficulty() && card.difficulty() == GetDifficulty(&beatmap));
}

void CasesSystem::AddFromCampaign(Songs& songs, const Card& card) {
  const auto& campaign = campaignSongs->AllBeatmapsInUserCampaign();
  int reached = campaignSongs->NumCampaignSongsInUserRank();
  for (int place = 0; place < int(campaign.size()); ++place) {
    BeatmapTemplate* beatmap = campaign[std::size_t(place)];
    if (!IsFor(card, *beatmap)) continue;
    BeatmapAndUnlockData song{beatmap, Copy(campaignSongs->FindUnlockInfoForCampaignBeatmapAtIndex(place))};
    if (userBeatmaps->IsOwned(beatmap)) songs.InCurrentRecordBoxAndOwned.push_back(beatmap);
    else if (place >= reached) songs.LockedSongsForUI.push_back(song);
    else songs.AvailableSongs.push_back(song);
  }
  if (!songs.LockedSongsForUI.empty()) songs.FirstLockedSongAvailableForUI = songs.LockedSongsForUI[0].UnlockInfo;
  songs.CaseStateForUI =
      !songs.AvailableSongs.empty() ? CaseStateUI::CanAdd
      : !songs.InCurrentRecordBoxAndOwned.empty()
          ? CaseStateUI::AllSongsOwned
          : CaseStateUI::SongsNotAvailableYet;
  std::vector<BeatmapTemplate*> promised = campaignGachaBoxes->GetBeatmapsFromActiveSlots(),
                                onTheRoad = starMilestoneBoxes->GetStarRoadBeatmaps();
  for (const BeatmapAndUnlockData& song : songs.AvailableSongs)
    if (!Contains(promised, song.Beatmap) && !Contains(onTheRoad, song.Beatmap) &&
        !purchases->IsTrackingBeatmap(song.Beatmap))
      songs.AvailableSongsWithAllocatedRemoved.push_back(song);
}

}  // namespace lumaro::logic
