#include "game/devtools/authoring/score/MaxScoreCalculator.h"

#include "game/rhythmgame/notes/FlickInteraction.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/HoldFlickInteraction.h"
#include "game/rhythmgame/notes/HoldInteraction.h"
#include "game/rhythmgame/notes/SwitchHoldFlickInteraction.h"
#include "game/rhythmgame/notes/SwitchHoldInteraction.h"
#include "game/rhythmgame/notes/TapInteraction.h"
#include "game/rhythmgame/scoring/GameScoring.h"

namespace lumaro {

// ---- MaxScoreInteractionListener

using MaxListener = MaxScoreInteractionListener;

void MaxListener::TapComplete(TapInteraction& tap, double time) { gameScoring->ScoreTap(tap, time); }
void MaxListener::FlickComplete(FlickInteraction& flick, double time) { gameScoring->ScoreFlickComplete(flick, time); }

void MaxListener::HoldStartComplete(HoldInteraction& hold, double time) { gameScoring->ScoreHoldStart(hold, time); }
void MaxListener::HoldIntermediateScoringBeatComplete(HoldInteraction& hold, int beat, double) {
  gameScoring->ScoreHoldIntermediateBeat(hold, beat);
}
void MaxListener::HoldEndComplete(HoldInteraction& hold, double time) { gameScoring->ScoreHoldEndComplete(hold, time); }

void MaxListener::HoldFlickStartComplete(HoldFlickInteraction& hold, double time) {
  gameScoring->ScoreHoldFlickStart(hold, time);
}
void MaxListener::HoldFlickIntermediateScoringBeatComplete(HoldFlickInteraction& hold, int beat, double) {
  gameScoring->ScoreHoldFlickIntermediateBeat(hold, beat);
}
void MaxListener::HoldFlickEndFlickComplete(HoldFlickInteraction& hold, double time) {
  gameScoring->ScoreHoldFlickFlickComplete(hold, time);
}

void MaxListener::SwitchHoldStartComplete(SwitchHoldInteraction& hold, double time, ScoreType type) {
  gameScoring->ScoreSwitchHoldStart(hold, time, type);
}
void MaxListener::SwitchHoldIntermediateScoringBeatComplete(
    SwitchHoldInteraction& hold, int beat, double, ScoreType type) {
  gameScoring->ScoreSwitchHoldIntermediateBeat(hold, beat, type);
}
void MaxListener::SwitchHoldEndComplete(SwitchHoldInteraction& hold, double time) {
  gameScoring->ScoreSwitchHoldEndComplete(hold, time);
}

void MaxListener::SwitchHoldFlickStartComplete(SwitchHoldFlickInteraction& hold, double time, ScoreType type) {
  gameScoring->ScoreSwitchHoldFlickStart(hold, time, type);
}
void MaxListener::SwitchHoldFlickIntermediateScoringBeatComplete(
    SwitchHoldFlickInteraction& hold, int beat, double, ScoreType type) {
  gameScoring->ScoreSwitchHoldFlickIntermediateBeat(hold, beat, type);
}
void MaxListener::SwitchHoldFlickEndFlickComplete(SwitchHoldFlickInteraction& hold, double time) {
  gameScoring->ScoreSwitchHoldFlickFlickComplete(hold, time);
}

void MaxListener::CollectableCollected(const CollectableCollectionData& collectable) {
  if (collectable.Type == CollectableType::CheckPointStar)
    gameScoring->StarCollected(collectable.Interaction->StarIndex());
}

// ---- MaxScoreCalculator

namespace {

// The start of a note, a beat during the note, or its end.
struct ScoringMoment {
  double time = 0;
  std::function<void()> complete;
};

class ScoringMoments {
 public:
  explicit ScoringMoments(IInteractionListener& listener) : listener(listener) {}
  std::vector<ScoringMoment> all;

  void Add(const Ref<Interaction>& note) {
    const InteractionInfo& info = note->Info();
    const double start = info.StartExecuteTime, end = info.EndExecuteTime;
    constexpr ScoreType kBest = ScoreType::APLUS;
    if (auto* tap = As<TapInteraction>(note)) {
      At(start, [this, tap, start] { listener.TapComplete(*tap, start); });
    } else if (auto* flick = As<FlickInteraction>(note)) {
      At(start, [this, flick, start] { listener.FlickComplete(*flick, start); });
    } else if (auto* hold = As<HoldInteraction>(note)) {
      At(start, [this, hold, start] { listener.HoldStartComplete(*hold, start); });
      Beats(info, [this, hold](int i, double t) { listener.HoldIntermediateScoringBeatComplete(*hold, i, t); });
      At(end, [this, hold, end] { listener.HoldEndComplete(*hold, end); });
    } else if (auto* holdFlick = As<HoldFlickInteraction>(note)) {
      At(start, [this, holdFlick, start] { listener.HoldFlickStartComplete(*holdFlick, start); });
      Beats(info, [this, holdFlick](int i, double t) {
        listener.HoldFlickIntermediateScoringBeatComplete(*holdFlick, i, t);
      });
      At(end, [this, holdFlick, end] { listener.HoldFlickEndFlickComplete(*holdFlick, end); });
    } else if (auto* path = As<SwitchHoldInteraction>(note)) {
      At(start, [this, path, start] { listener.SwitchHoldStartComplete(*path, start, kBest); });
      Beats(info,
            [this, path](int i, double t) { listener.SwitchHoldIntermediateScoringBeatComplete(*path, i, t, kBest); });
      At(end, [this, path, end] { listener.SwitchHoldEndComplete(*path, end); });
    } else if (auto* pathFlick = As<SwitchHoldFlickInteraction>(note)) {
      At(start, [this, pathFlick, start] { listener.SwitchHoldFlickStartComplete(*pathFlick, start, kBest); });
      Beats(info, [this, pathFlick](int i, double t) {
        listener.SwitchHoldFlickIntermediateScoringBeatComplete(*pathFlick, i, t, kBest);
      });
      At(end, [this, pathFlick, end] { listener.SwitchHoldFlickEndFlickComplete(*pathFlick, end); });
    }
    if (note->IsCheckpoint())
      At(end, [this, note] { listener.CollectableCollected({CollectableType::CheckPointStar, note, {}}); });
  }

 private:
  void At(double time, std::function<void()> complete) { all.push_back({time, std::move(complete)}); }
  void Beats(const InteractionInfo& info, const std::function<void(int, double)>& complete) {
    for (std::size_t i = 0; i < info.IntermediateBeatTimes.size(); ++i) {
      const double time = info.IntermediateBeatTimes[i];
      At(time, [complete, i, time] { complete(static_cast<int>(i), time); });
    }
  }
  IInteractionListener& listener;
};

}  // namespace

void MaxScoreCalculator::OnInjected() { listener = container->Create<MaxScoreInteractionListener>(); }

int MaxScoreCalculator::Calculate() {
  gameScoring->ResetScore();
  ScoringMoments moments(*listener);
  for (const Ref<Interaction>& note : gameInteractionController->Interactions()) moments.Add(note);
  SortStable(moments.all, [](const ScoringMoment& a, const ScoringMoment& b) {
    return a.time < b.time ? -1 : a.time > b.time;
  });
  for (const ScoringMoment& moment : moments.all) moment.complete();
  return gameScoring->TotalScore();
}

}  // namespace lumaro
