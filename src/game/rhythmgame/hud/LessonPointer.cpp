#include "game/rhythmgame/hud/LessonPointer.h"

#include "core/time/FrameClock.h"
#include "engine/input/TouchDevice.h"
#include "engine/ui/CanvasGroup.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/WaitForInput.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/rhythmgame/track/TrackSplineBeatmapData.h"
#include "game/rhythmgame/track/TrackSplineData.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/GameCanvas.h"

namespace lumaro {

static constexpr float kSecondsOfPulse = 1.1f;

void LessonPointer::OnUpdate() {
  const Interaction* waiting = nullptr;
  const bool isTrackThere = bool(rhythmGameAsset);  // it goes first if the session ends during the song
  if (isTrackThere && gameController->CurrentState() == GameController::StateType::WaitingForInputOnInteractions)
    for (const Ref<Interaction>& note : waitForInput->InteractionsRequiringInput())
      if (!waiting && !waitForInput->IsHeld(*note)) waiting = note.get();
  visuals->SetActive(waiting);
  if (!waiting) {
    shown = nullptr;
    return;
  }
  if (shown.get() != waiting) PointTo(*waiting);
  shown = waiting;
  Pulse();
}

void LessonPointer::PointTo(const Interaction& note) {
  const int lane = note.Info().FirstLaneIndex();
  const float line = trackSplineData->SplineProgressOfPerfect;
  const Matrix toHere = place->Parent()->LocalToWorld().Inverse();
  auto onCanvas = [&](float progress, float side) {
    const auto point = trackSplineData->CalculatePositionAndOrientOnSpline(progress);
    const Vec3 world = lanes->GetInteractionPointOnLane(point, lane) + point.side * (side * lanes->LaneWidth);
    return toHere.Point(rhythmGameAsset->WorldToUISpace(gameCanvas->Canvas(), world)).xy();
  };
  const Vec2 middle = onCanvas(line, 0);
  const float width = onCanvas(line, 0.5f).x - onCanvas(line, -0.5f).x;
  place->SetAnchoredPosition(middle);
  place->SetSizeDelta({width, width * 0.8f});
  plate->Owner()->SetActive(!instructions->GetStateActive("Instructions_PerfectZone"));
  // The words stay in the view, also above an outer lane.
  plate->SetAnchoredPosition({middle.x * 0.25f, middle.y + width * 0.9f});
  const std::string text = TextFor(note);
  words->SetLoc(
      SwayLang::GetTranslator(text).Bind("key", TouchDevice::NameOf(static_cast<FingerKey>(std::clamp(lane, 0, 2)))));
  if (IRhythmGameLanesFeedback* lights = track->LanesFeedback())
    lights->HighlightLaneTemporarily(lane, gameController->SongTime(), {1, 0.85f, 0.53f, 0.6f});
}

std::string LessonPointer::TextFor(const Interaction& note) const {
  const std::string text(note.Info().Kind().missedTextForNewPlayers);
  return TouchDevice::IsTouchedByFingers() ? text : text + "-desktop";
}

void LessonPointer::Pulse() const {
  const float time = static_cast<float>(FrameClock::Current().Time()) / kSecondsOfPulse;
  for (std::size_t ring = 0; ring < rings.size(); ++ring) {
    const float turn = time + static_cast<float>(ring) / static_cast<float>(rings.size());
    const float progress = turn - std::floor(turn), size = 1 + 0.35f * progress;
    rings[ring]->SetAlpha(1 - progress * progress);
    rings[ring]->Placement()->SetLocalScale({size, size, 1});
  }
}

}  // namespace lumaro
