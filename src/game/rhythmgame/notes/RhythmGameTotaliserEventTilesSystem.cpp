#include "game/rhythmgame/notes/RhythmGameTotaliserEventTilesSystem.h"

#include "core/time/Clock.h"
#include "game/rhythmgame/music/PlayAgainEvent.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "logic/beatmaps/InteractionDataExtensions.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/random/VexorRandom.h"
#include "logic/song/GameSetup.h"
#include "model/config/beatmaps.h"
#include "model/config/common.h"
#include "model/config/events.h"
#include "model/config/scoring.h"
#include "model/vantor.commands/song.h"
#include "model/vantor.model/songs.h"

namespace lumaro {

static constexpr double kSafeDistance = 0.05f;  // seconds between the first note of a group and its neighbours
static constexpr std::ptrdiff_t kSpacing = 3;   // the number of notes beside a group that never become tiles

bool RhythmGameTotaliserEventTilesSystem::IsActive() const { return gameInteractionData->IsTotaliserEventSong(); }

void RhythmGameTotaliserEventTilesSystem::OnInjected() {
  Init();
  if (eventBus) eventBus->AddListener<PlayAgainEvent>(this, &RhythmGameTotaliserEventTilesSystem::OnPlayAgain);
}

void RhythmGameTotaliserEventTilesSystem::Init() {
  const auto& settings = gameConfig->LiveOpsTotaliserEventSettings;
  if (!IsActive() || !settings) return;
  if (settings->continueScreenTimerSecsOverride != 0)
    gameSetup->ContinueScreenCountDownOverrideSec = settings->continueScreenTimerSecsOverride;
  if (!liveOpsEvents) return;
  const auto* event = liveOpsEvents->FindTyped<logic::LiveOpsTotaliserEvent>(gameSetup->AssociatedLiveOpsEvent.get());
  if (event && event->NumberBoostersLeft() > 0) ActiveBoosterMultiplier = settings->boosterPointsMultiplier;
}

void RhythmGameTotaliserEventTilesSystem::PopulateEndResult(vantor::commands::RhythmGameEnded_VexorAudit& audit) const {
  audit.eventPoints = Points;
}

void RhythmGameTotaliserEventTilesSystem::OnPlayAgain(const PlayAgainEvent& event) {
  if (!event.HasNewNotes) return;
  Points = 0;
  paid.clear();
  OnReset.Dispatch();
}

int RhythmGameTotaliserEventTilesSystem::Weight(const Interaction& note) const {
  return logic::IsDrag(*note.Info().Data)
             ? std::max(1, gameConfig->LiveOpsTotaliserEventSettings->tapVsHoleTileScoreMultiplier)
             : 1;
}

// ---- Selection of tiles

void RhythmGameTotaliserEventTilesSystem::PopulateInteractions(const std::vector<Ref<Interaction>>& notes) {
  const auto& settings = gameConfig->LiveOpsTotaliserEventSettings;
  if (!IsActive() || !settings || notes.empty()) return;

  std::vector<Notes> stages(1);
  for (std::size_t i = 1; i < notes.size(); ++i)
    if (notes[i]->IsCheckpoint()) stages.emplace_back();
    else stages.back().push_back(notes[i].get());
  if (stages.size() > 1) stages.pop_back();  // the notes after the last star

  DateTime created = playerData ? playerData->ProfileCreationTime() : SystemClock::Read();
  std::uint32_t beatmap = gameSetup->BeatMap ? gameSetup->BeatMap->id * 918713u : 0;
  int played = gameSetup->BeatmapTO ? gameSetup->BeatmapTO->PlayedCount : 0;
  logic::VexorRandom random = logic::VexorRandom::CreateFromLong(created.Ticks() + beatmap + played);

  const auto& counts = settings->tileCountsByStage;  // for the last stages of the song
  int left = 0;
  for (std::size_t i = 1; i <= std::min(stages.size(), counts.size()); ++i) {
    const config::IntMinMax& count = counts[counts.size() - i];
    left += random.Range(count.min, count.max + 1);
    left = MarkTiles(std::move(stages[stages.size() - i]), left, random);
  }
}

int RhythmGameTotaliserEventTilesSystem::MarkTiles(Notes candidates, int count, logic::VexorRandom& random) const {
  const config::LiveOpsTotaliserEventSettings& settings = *gameConfig->LiveOpsTotaliserEventSettings;
  std::erase_if(candidates, [](const Interaction* note) {
    return note->IsCheckpoint() || logic::IsSwitchHold(*note->Info().Data);
  });
  auto size = [&] { return static_cast<int>(candidates.size()); };
  auto start = [&](int i) { return candidates[i]->UnmodifiedHitZoneStartTime(); };
  auto isSafe = [&](int i) {  // true for a single tap, so that a group starts with an easy note
    const config::InteractionData& note = *candidates[i]->Info().Data;
    return logic::IsTap(note) && !logic::HasFlick(note) &&
           (i == 0 || std::abs(start(i) - start(i - 1)) >= kSafeDistance) &&
           (i + 1 == size() || std::abs(start(i + 1) - start(i)) >= kSafeDistance);
  };

  while (count >= 1 && !candidates.empty()) {
    int group = 1, index = 0;
    if (settings.tileGroupingChance > 0 && random.Chance(settings.tileGroupingChance)) {
      group = std::min(random.Range(settings.tileMinGrouppingCount, settings.tileMaxGrouppingCount), count);
      int drawn = random.Range(0, std::max(1, size() - group));
      index = drawn;
      while (index > 0 && !isSafe(index)) --index;
      while (index < size() && !isSafe(index)) ++index;
      if (index == size()) index = drawn;
    } else {
      index = random.Range(0, size());
    }
    while (group >= 1 && index < size()) {
      Interaction& tile = *candidates[index];
      candidates.erase(candidates.begin() + index);
      tile.SetTotaliseEventTile();
      group -= Weight(tile);
      count -= Weight(tile);
    }
    auto at = candidates.begin() + index;
    at = candidates.erase(at, at + std::min(kSpacing, candidates.end() - at));
    candidates.erase(at - std::min(kSpacing, at - candidates.begin()), at);
  }
  return std::max(0, count);
}

// ---- Points

int RhythmGameTotaliserEventTilesSystem::GetPointsToGain(const Interaction& note) const {
  const auto& settings = gameConfig->LiveOpsTotaliserEventSettings;
  if (!settings || note.ScoreType() == ScoreType::None) return 0;
  int points = 0;
  for (const config::IntForScoreType& row : settings->tapScores)
    if (row.ScoreType == note.ScoreType()) points += row.Value;
  return points * Weight(note);
}

void RhythmGameTotaliserEventTilesSystem::Collected(const CollectableCollectionData& data) {
  if (data.Type != CollectableType::TotaliserEvent || !data.Interaction) return;
  int points = GetPointsToGain(*data.Interaction);
  if (points < 1) return;
  if (data.NumTotalBeats > 1) {  // a hold gives equal parts, and the rest at its end
    int beatsForOnePart = std::max(1, data.NumTotalBeats / points), parts = data.NumTotalBeats / beatsForOnePart,
        part = points / parts;
    if (data.IsLastBeat()) part = points - (parts - 1) * part;
    else if (data.BeatNum % beatsForOnePart != 0) return;
    points = part;
  }
  if (!paid.emplace(data.Interaction.get(), data.BeatNum).second) return;
  Points += points;
  if (points >= 1) OnPointsCollected.Dispatch(data, points, Points);
}

}  // namespace lumaro
