#include "logic/campaign/songs/DeluxeBeatmaps.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/ProgressSteps.h"
#include "logic/profile/SongEvents.h"
#include "logic/requirements/Requirements.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/scoring.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

using Usage = DeluxeBeatmapDataUsage;

// ---- Pairs of beatmaps

static std::string Name(const BeatmapTemplate& beatmap) { return Concat(beatmap.idLabel, " (", beatmap.id, ")"); }

using BeatmapsByMeta = std::unordered_map<const config::SongMetaTemplate*, std::vector<BeatmapTemplate*>>;

static BeatmapsByMeta FindUsualBeatmaps(const std::vector<BeatmapTemplate*>& all) {
  BeatmapsByMeta usual;
  for (BeatmapTemplate* beatmap : all) {
    const bool isUsual =
        GetBeatmapVariant(beatmap) && GetBeatmapType(beatmap) == BeatmapVariantType::Regular &&
        (IsInCampaign(beatmap) || IsOutsideCampaign(beatmap));
    if (isUsual && beatmap->Song()) usual[beatmap->Song()->SongMeta()].push_back(beatmap);
  }
  return usual;
}

static std::variant<BeatmapTemplate*, Usage::Issue> FindCampaignVersion(
    BeatmapsByMeta& usual, const BeatmapTemplate& deluxe) {
  const config::SongTemplate* song = deluxe.Song();
  if (!song)
    return Usage::Issue{ErrorCodes::DeluxeModeBeatmapHasNoSong,
                        Concat("Got a deluxe beatmap that has a null song. beatmap: ", Name(deluxe))};
  if (!song->SongMeta())
    return Usage::Issue{ErrorCodes::DeluxeModeSongHasNoSongMeta,
                        Concat("Got a deluxe beatmap that has a null song meta. beatmap: ", Name(deluxe))};
  const std::vector<BeatmapTemplate*>& candidates = usual[song->SongMeta()];
  if (candidates.size() == 1) return candidates[0];
  if (candidates.empty())
    return Usage::Issue{
        ErrorCodes::DeluxeModeSongWithNoAssociatedCampaignSong,
        Concat("Got a deluxe beatmap but couldn't find the associated campaign beatmap. beatmap: ", Name(deluxe))};
  std::string others;
  for (const BeatmapTemplate* beatmap : candidates) others += Concat(beatmap->id, ",");
  return Usage::Issue{
      ErrorCodes::DeluxeModeMultipleSongsAssignedToSameBeatmap,
      Concat("Got a deluxe beatmap but there were multiple campaign songs associated with it. beatmap: ", Name(deluxe),
             ", others: ", others)};
}

Usage Usage::Create(const std::vector<BeatmapTemplate*>& beatmapList) {
  Usage usage;
  BeatmapsByMeta usual = FindUsualBeatmaps(beatmapList);
  for (BeatmapTemplate* deluxe : beatmapList) {
    if (!IsOutsideCampaign(deluxe) || GetBeatmapType(deluxe) != BeatmapVariantType::Promode) continue;
    auto found = FindCampaignVersion(usual, *deluxe);
    if (auto* issue = std::get_if<Issue>(&found)) {
      usage.Issues.push_back(*issue);
      continue;
    }
    BeatmapTemplate* campaign = std::get<BeatmapTemplate*>(found);
    if (!usage.Companions.emplace(campaign, deluxe).second) {
      usage.Issues.push_back(
          {ErrorCodes::DeluxeModeMultipleSongsAssignedToSameBeatmapAlreadyAdded,
           Concat(
               "Got a deluxe beatmap but there were multiple campaign songs associated with it (already added it). beatmap:",
               deluxe->id)});
      continue;
    }
    usage.Companions.emplace(deluxe, campaign);
    usage.DeluxeBeatmaps.push_back(deluxe);
    usage.CampaignBeatmaps.push_back(campaign);
  }
  return usage;
}

const DeluxeBeatmapDataUsage& DeluxeBeatmaps::Usage() {
  if (!usage) {
    usage = DeluxeBeatmapDataUsage::Create(campaignSongs->AllUserPlayableBeatmaps().Beatmaps());
    for (auto& issue : usage->Issues)
      Logger::LogCh("DeluxeMode", "Issue:", issue.ErrorMessage, " ( error code:", issue.ErrorCode, ")");
  }
  return *usage;
}

static BeatmapTemplate* Companion(const DeluxeBeatmapDataUsage& usage, const BeatmapTemplate* beatmap,
                                  BeatmapVariantType type) {
  auto found = usage.Companions.find(beatmap);
  return found != usage.Companions.end() && GetBeatmapType(found->second) == type ? found->second : nullptr;
}
BeatmapTemplate* DeluxeBeatmaps::GetDeluxeVersion(const BeatmapTemplate* campaignBeatmap) {
  return Companion(Usage(), campaignBeatmap, BeatmapVariantType::Promode);
}
BeatmapTemplate* DeluxeBeatmaps::GetCampaignVersion(const BeatmapTemplate* deluxeBeatmap) {
  return Companion(Usage(), deluxeBeatmap, BeatmapVariantType::Regular);
}
BeatmapTemplate* DeluxeBeatmaps::GetDeluxeVersion(const config::BeatmapVariant& beatmapVariant) {
  for (const BeatmapTemplate* campaign : Usage().CampaignBeatmaps)
    if (GetBeatmapVariant(campaign) == &beatmapVariant) return GetDeluxeVersion(campaign);
  return nullptr;
}

BeatmapTemplate* DeluxeBeatmaps::GetCompanionVersion(const BeatmapTemplate* sourceBeatmap) {
  const auto found = Usage().Companions.find(sourceBeatmap);
  return found == Usage().Companions.end() ? nullptr : found->second;
}

bool DeluxeBeatmaps::IsValidDeluxeBeatmap(const BeatmapTemplate* beatmap) {
  return GetCampaignVersion(beatmap) != nullptr;
}

// ---- The player

config::Grade* DeluxeBeatmaps::GradeToAddSongToBox() const {
  return gameConfig->DeluxeModeSettings
             ? gameConfig->DeluxeModeSettings->RequiredGradeToUnlockDeluxeBeatmap()
             : nullptr;
}

bool DeluxeBeatmaps::IsDeluxeFeatureUnlocked() {
  if (!isFeatureUnlocked) {
    const config::DeluxeModeSettings* settings = gameConfig->DeluxeModeSettings.get();
    isFeatureUnlocked = settings && requirements->IsRequirementsMet(settings->FeatureUnlocksAt.get());
  }
  return *isFeatureUnlocked;
}

// After it was unlocked once, it stays unlocked.
void DeluxeBeatmaps::RefreshFeatureUnlockStatus() {
  if (IsDeluxeFeatureUnlocked()) return;
  isFeatureUnlocked.reset();
  if (!IsDeluxeFeatureUnlocked()) return;
  usage.reset();  // the log then names the faults of the content again
  player.reset();
}

DeluxeBeatmaps::Lists& DeluxeBeatmaps::Player() {
  if (!player) {
    Lists lists;
    if (featureFlags->DeluxeModeEnabled() && IsDeluxeFeatureUnlocked())
      for (std::size_t i = 0; i < Usage().DeluxeBeatmaps.size(); ++i) {
        BeatmapTemplate* deluxe = Usage().DeluxeBeatmaps[i];
        (lists.*ListFor(*Usage().CampaignBeatmaps[i], *deluxe)).push_back(deluxe);
      }
    player = std::move(lists);
  }
  return *player;
}

static void AddOnce(DeluxeBeatmaps::Beatmaps& list, BeatmapTemplate* beatmap) {
  if (!Contains(list, beatmap)) list.push_back(beatmap);
}

DeluxeBeatmaps::Beatmaps DeluxeBeatmaps::Lists::* DeluxeBeatmaps::ListFor(
    const BeatmapTemplate& beatmap, const BeatmapTemplate& deluxe) const {
  if (userBeatmaps->IsOwned(&deluxe)) return &Lists::owned;
  const model::BeatmapTO* played = userBeatmaps->GetOwnedBeatmap(&beatmap);
  const config::Grade *reached = played ? played->HighestGrade() : nullptr, *required = GradeToAddSongToBox();
  return reached && required && reached->rank >= required->rank ? &Lists::unlockable : &Lists::later;
}

bool DeluxeBeatmaps::Sort(Lists& lists, BeatmapTemplate& beatmap) {
  if (!featureFlags->DeluxeModeEnabled() || !IsDeluxeFeatureUnlocked()) return false;
  BeatmapTemplate* deluxe =
      GetBeatmapType(&beatmap) == BeatmapVariantType::Promode ? &beatmap : GetDeluxeVersion(&beatmap);
  if (!deluxe) return false;
  const auto list = ListFor(beatmap, *deluxe);
  AddOnce(lists.*list, deluxe);
  if (list != &Lists::unlockable) return false;
  std::erase(lists.later, deluxe);
  return true;
}

bool DeluxeBeatmaps::IsDeluxeBeatmapUnlockable(const BeatmapTemplate* deluxeBeatmap) {
  return std::ranges::count(Player().unlockable, deluxeBeatmap) > 0;
}

bool DeluxeBeatmaps::IsUnlockableInFuture(const BeatmapTemplate* beatmap) {
  return std::ranges::count(Player().later, beatmap) > 0;
}

int DeluxeBeatmaps::GetNumDeluxeSongsLeftToUnlock() {
  return IsDeluxeFeatureUnlocked() ? int(Player().unlockable.size() + Player().later.size()) : 0;
}

void DeluxeBeatmaps::Cmd_SongUnlocked(BeatmapTemplate& beatmap) {
  Lists& lists = Player();
  std::erase(lists.unlockable, &beatmap);
  std::erase(lists.later, &beatmap);
  Sort(lists, beatmap);
}

void DeluxeBeatmaps::Cmd_HandleRhythmGameEnded(const RhythmGameEndedEvent& play) {
  bool isNewInBoxes = play.BeatmapTemplate && Sort(Player(), *play.BeatmapTemplate);
  RefreshFeatureUnlockStatus();
  if (!isNewInBoxes) return;
  for (auto step : progress->DeluxeSongReached) step(*container);
}

// ---- Analytics

int DeluxeBeatmaps::CalcualteNumDeluxeCards() {
  const auto* settings = gameConfig->DeluxeModeSettings.get();
  if (!settings || !profileTO->cases) return 0;
  for (const model::CaseAndCountTO& held : profileTO->cases->cards)
    if (held.caseTemplate_id == settings->deluxeCase_id) return held.count;
  return 0;
}

void DeluxeBeatmaps::PopulateRhythmGameEndedAnalytics(VexorAnalyticEvent& event) {
  event.Add(AnalyticsNames::UnlockedDeluxeBeatmapsInUserCampaign, int(UnlockableDeluxeBeatmaps().size()));
}

void DeluxeBeatmaps::PopulateCollectAnalytics(VexorAnalyticEvent& event) {
  event.Add(AnalyticsNames::OwnedDeluxeBeatmapsInUserCampaign, NumOwnedDeluxeBeatmaps())
      .Add(AnalyticsNames::DeluxeCardsBalance, CalcualteNumDeluxeCards());
}

void DeluxeBeatmaps::PopulateFullBalanceAnalytics(VexorAnalyticEvent& event) {
  event.Add(AnalyticsNames::AllDeluxeBeatmapsInUserCampaign, int(DeluxeBeatmapsList().size()));
  event.Add(AnalyticsNames::UnlockedDeluxeBeatmapsInUserCampaign, int(UnlockableDeluxeBeatmaps().size()));
  event.Add(AnalyticsNames::OwnedDeluxeBeatmapsInUserCampaign, NumOwnedDeluxeBeatmaps());
  event.Add(AnalyticsNames::DeluxeModeUnlocked, IsDeluxeFeatureUnlocked());
  event.Add(AnalyticsNames::DeluxeCardsBalance, CalcualteNumDeluxeCards());
}

}  // namespace lumaro::logic
