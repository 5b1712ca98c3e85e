#include "game/devtools/qa/progress/QAOverlayCampaignElement.h"

#include "core/collections/ListQueries.h"
#include "core/text/ParseNumber.h"
#include "game/services/cheats/ICheatUtils.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserCurrencies.h"
#include "model/config/scoring.h"
#include "model/config/songs.h"

namespace lumaro {

using config::BeatmapVariantType;

void QAOverlayCampaignElement::Build(PanelRows rows) {
  rows.Heading("Go to a venue");
  rankDropdown = rows.Choice();
  rows.Button("Collect its stars, and restart", {this, &QAOverlayCampaignElement::HandleSetRankSelected});

  rows.Heading("Unlock a song");
  searchInputField = rows.Field("Search for a title");
  searchInputField->OnValueChanged.Add({this, [this](const std::string&) { HandleSearchSong(); }});
  songUnlockDropdown = rows.Choice();
  rows.Button("Unlock the song", {this, &QAOverlayCampaignElement::HandleUnlockSongSelected});
  songUnlockDropdownDeluxe = rows.Choice();
  rows.Button("Unlock the deluxe song", {this, &QAOverlayCampaignElement::HandleUnlockSongDeluxeSelected});

  rows.Heading("Songs played");
  beatmapsPlayed = rows.Text();
  setBeatmapsPlayedCountInputField = rows.Field("Count for the first song");
  rows.Button("Set the count", {this, &QAOverlayCampaignElement::HandleSetBeatmapsPlayedCountSelected});

  SetupUnownedBeatmaps();
  SetupRanks();
}

void QAOverlayCampaignElement::Refresh() { beatmapsPlayed->SetText(Concat(GetBeatmapsPlayedCount())); }

int QAOverlayCampaignElement::GetBeatmapsPlayedCount() const {
  int count = 0;
  for (const vantor::model::BeatmapTO& song : userBeatmaps->Songs())
    if (song.RewardedSource != config::BeatmapRewardSource::FTUETempSong) count += song.PlayedCount;
  return count;
}

std::string QAOverlayCampaignElement::GetBeatmapName(const config::BeatmapTemplate& beatmap) {
  const config::SongTemplate* song = beatmap.Song();
  return song ? Lang::Tran(song->SongTitleLoc()) : "";
}

// ---- Songs

void QAOverlayCampaignElement::SetupUnownedBeatmaps() {
  auto list = [this](BeatmapVariantType type, Beatmaps& shown, Dropdown& choice) {
    shown.clear();
    for (config::BeatmapTemplate* beatmap : campaignSongsSystem->AllUserPlayableBeatmaps().Beatmaps())
      if (logic::GetBeatmapType(beatmap) == type && !userBeatmaps->IsOwned(beatmap) &&
          !GetBeatmapName(*beatmap).empty())
        shown.emplace_back(beatmap);
    SortStable(shown, [](const auto& a, const auto& b) { return GetBeatmapName(*a) <=> GetBeatmapName(*b); });
    std::vector<std::string> titles;
    for (const auto& beatmap : shown) titles.push_back(GetBeatmapName(*beatmap));
    ShowOptions(choice, std::move(titles));
  };
  list(BeatmapVariantType::Regular, RegularBeatmaps, *songUnlockDropdown);
  list(BeatmapVariantType::Promode, DeluxeBeatmaps, *songUnlockDropdownDeluxe);
}

void QAOverlayCampaignElement::UnlockSong(const config::BeatmapTemplate& beatmap) {
  Cheat(CheatType::UnlockSong, 0, 0, {}, beatmap.id);
}

void QAOverlayCampaignElement::HandleUnlockSongSelected() {
  const Ptr<config::BeatmapTemplate> beatmap = GetSafe(RegularBeatmaps, songUnlockDropdown->Value());
  if (!beatmap) return;
  UnlockSong(*beatmap);
  SetupUnownedBeatmaps();
}

// Also gives the player the normal version of the song with the grade that its deluxe version needs.
void QAOverlayCampaignElement::HandleUnlockSongDeluxeSelected() {
  const Ptr<config::BeatmapTemplate> deluxe = GetSafe(DeluxeBeatmaps, songUnlockDropdownDeluxe->Value());
  if (!deluxe) return;
  UnlockSong(*deluxe);
  if (const config::BeatmapTemplate* usual = deluxeBeatmaps->GetCampaignVersion(deluxe.get())) {
    if (!userBeatmaps->IsOwned(usual)) UnlockSong(*usual);
    const config::Grade* wanted = deluxeBeatmaps->GradeToAddSongToBox();
    const vantor::model::BeatmapTO* owned = userBeatmaps->GetOwnedBeatmap(usual);
    const config::Grade* reached = owned ? owned->HighestGrade() : nullptr;
    if (wanted && owned && (!reached || reached->rank < wanted->rank))
      Cheat(CheatType::CompleteSongWithStars, wanted->rank, 0, {}, usual->id);
  }
  SetupUnownedBeatmaps();
}

void QAOverlayCampaignElement::HandleSearchSong() {
  ChooseFirstMatch(*songUnlockDropdown, searchInputField->Text());
  ChooseFirstMatch(*songUnlockDropdownDeluxe, searchInputField->Text());
}

// The cheat only changes the count of the player's first song. So the label can show another total when the panel opens
// again.
void QAOverlayCampaignElement::HandleSetBeatmapsPlayedCountSelected() {
  const std::optional<int> count = ParseNumber<int>(setBeatmapsPlayedCountInputField->Text());
  if (!count) return;
  const auto audit = New<vantor::commands::Cheat_VexorAudit>(gameConfig->Root());
  audit->cheat = CheatType::SetBeatmapPlayCount;
  audit->value1 = *count;
  vexorClient->Execute(audit);
  beatmapsPlayed->SetText(Concat(*count));
}

// ---- Venues

void QAOverlayCampaignElement::SetupRanks() {
  const int stars = userCurrencies->ActualStarCurrencyAmount();
  Ranks.clear();
  for (config::StarMilestoneTemplate& milestone : gameConfig->StarMilestones)
    if (logic::UserStarMilestones::VenueOf(&milestone) && milestone.starsRequired > stars)
      Ranks.emplace_back(&milestone);
  SortStable(Ranks, [](const auto& a, const auto& b) { return a->starsRequired <=> b->starsRequired; });
  std::vector<std::string> names;
  for (const auto& rank : Ranks) names.push_back(rank->idLabel);
  ShowOptions(*rankDropdown, std::move(names));
}

void QAOverlayCampaignElement::HandleSetRankSelected() {
  const Ptr<config::StarMilestoneTemplate> rank = GetSafe(Ranks, rankDropdown->Value());
  const int missing = rank ? rank->starsRequired - userCurrencies->ActualStarCurrencyAmount() : 0;
  if (missing < 1) return;
  Cheat(CheatType::Currency, missing, 0, {}, userCurrencies->StarCurrencyDefinition()->id);
  cheatUtils->CollectJourneyRewards();
  FlushAndRestart();
}

}  // namespace lumaro
