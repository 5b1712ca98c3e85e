#include "game/frontend/players/stats/ProfileStatsElement.h"

#include "core/text/ShortDate.h"
#include "core/time/LocalTimeZone.h"
#include "engine/scene/EngineObject.h"
#include "engine/scene/Transform.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/frontend/songinfo/grades/GradeSummaryElement.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/beatmaps.h"
#include "model/config/events.h"
#include "model/vantor.model.h"

namespace lumaro {

SwayText& ProfileScreenStatElement::Value() const { return *valueLabel; }
void ProfileScreenStatElement::SetDash() { valueLabel->SetLoc("rank-not-set-dash"); }

void ProfileScreenStatElement::SetCount(int number) {
  if (number < 1) SetDash();
  else valueLabel->SetLoc(number);
}

void ProfileStatsSubElement::Setup(const PublicProfileStatsSubData& stats) {
  averageScoreElementNormal->SetCount(stats.AverageScoreForNormalSongs);
  averageScoreElementHard->SetCount(stats.AverageScoreForHardSongs);
  averageScoreElementExtreme->SetCount(stats.AverageScoreForExtremeSongs);
  bestScoreElementNormal->SetCount(stats.BestScoreNormal);
  bestScoreElementHard->SetCount(stats.BestScoreHard);
  bestScoreElementExtreme->SetCount(stats.BestScoreExtreme);
  numCompletesElement->SetCount(stats.NumCompletions);
  totalScoreElement->SetCount(stats.TotalScore);
  totalSongsElement->Value().SetLoc(stats.SongCount);
  RefreshGlobalRanks(stats);
}

void ProfileStatsSubElement::RefreshGlobalRanks(const PublicProfileStatsSubData& stats) {
  SwayText& value = globalRankingElement->Value();
  if (!stats.GlobalStatsSet || stats.TotalScore < 1) globalRankingElement->SetDash();
  else if (stats.GlobalPosition < 1 || stats.GlobalPosition > leaderboardsConfig->maxGlobalLeaderboardRows)
    value.SetLoc(SwayLang::GetTranslator("profile-screen-top-percentile").Bind("percentile", stats.GlobalPercentile));
  else value.SetLoc(SwayLang::GetTranslator("profile-screen-rank").Bind("rank", stats.GlobalPosition));
}

void ProfileStatsElement::Setup(const Ref<PublicProfileStatsData>& data) {
  profileStatsData = data;
  const bool isKnown = data->NormalStats.SongCount > 0;
  gradeSummaryElement->Owner()->SetActive(isKnown);
  normalElement->Owner()->SetActive(isKnown);
  deluxeElement->Owner()->SetActive(isKnown);
  collection->SetActive(isKnown);
  nothingKnown->SetActive(!isKnown);
  gradeSummaryElement->SetupFor(
      {&data->HighestGrades, data->NormalStats.NumPerfectScores, data->DeluxeStats.NumPerfectScores});
  normalElement->Setup(data->NormalStats);
  deluxeElement->Setup(data->DeluxeStats);

  if (data->CreationTime > DateTime())
    creationElement->Value().SetLocalisedText(
        ShortDate(LocalTimeZone::Device().ToLocalTime(data->CreationTime), Lang::Culture()));
  else creationElement->SetDash();
  const auto showCount = [](const Ref<ProfileScreenStatElement>& element, int count) {
    if (element) element->SetCount(count);
  };
  showCount(emojiElement, data->Emojis);
  showCount(callingCardElement, data->CallingCards);
  showCount(avatarElement, data->ProfileImages);
  showCount(trackSkinElement, data->TrackSkins);
  showCount(playsElement, data->TotalPlays);

  for (const Ref<SongInfoElement>& element : std::exchange(songElements, {})) Destroy(element->Owner());
  ShowSongs(data->RecentlyLikedSongs, recentlyLikedSongsParent);
  ShowSongs(data->MostPlayedSongs, mostPlayedSongsParent);
}

void ProfileStatsElement::ShowSongs(const std::vector<Ptr<BeatmapTemplate>>& songs, const Ref<Transform>& parent) {
  const int count = std::min(numSongsToShow, static_cast<int>(songs.size()));
  parent->Owner()->SetActive(count > 0);
  for (int i = 0; i < count; ++i) {
    songElements.push_back(engineFactory->InstantiateFromPrefab(songElementPrefab, parent));
    songElements.back()->Owner()->SetActive(true);
    songElements.back()->Setup(*songs[i]);
  }
}

void ProfileStatsElement::RefreshGlobalRanks() {
  if (!profileStatsData) return;
  normalElement->RefreshGlobalRanks(profileStatsData->NormalStats);
  deluxeElement->RefreshGlobalRanks(profileStatsData->DeluxeStats);
}

}  // namespace lumaro
