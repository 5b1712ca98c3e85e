#include "game/rhythmgame/play/ScriptedFinger.h"

#include "core/random/QVRandom.h"
#include "engine/app/EngineClock.h"
#include "engine/app/FrameTurns.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/notes/BaseSwitchHoldInteraction.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/PerfectLine.h"
#include "logic/beatmaps/InteractionDataExtensions.h"

namespace lumaro {

static constexpr double kTapSeconds = 0.05;
static constexpr double kPathStep = 1 / 60.0;  // seconds between two movements along a path

void ScriptedFinger::OnInjected() { FrameTurns::At(Turn::SystemEvents).Add(this, &ScriptedFinger::TouchWhatIsDue); }
// ---- Preparation of touches

ScriptedFinger::Skill ScriptedFinger::Skill::OfPlayer(double accuracy, int seed) {
  const double mistakes = 1 - accuracy;
  return {.scatter = 0.15 * mistakes,
          .leavesOut = mistakes > 0.05 ? static_cast<int>(1 / mistakes) + 1 : 0,
          .leavesOutSooner = seed - 1,
          .seed = seed};
}

void ScriptedFinger::PlaySong(const Skill& skill) {
  Forget();
  QVRandom random(skill.seed);  // the same random values each time
  auto slip = [&] { return skill.late + skill.scatter * (random.Range(0, 2001) - 1000) / 1000.0; };
  std::array<double, 10> fingerFreeAt{};
  int count = skill.leavesOutSooner;
  for (const Ref<Interaction>& note : gameInteractionController->Interactions()) {
    if (skill.leavesOut > 0 && ++count % skill.leavesOut == 0) continue;
    double start = note->Info().StartExecuteTime + slip();
    double end = std::max(start, note->Info().EndExecuteTime + slip());
    auto finger = std::ranges::find_if(fingerFreeAt, [&](double free) { return free < start - kTapSeconds; });
    if (finger == fingerFreeAt.end()) continue;  // there are not enough fingers
    *finger = end + 2 * kTapSeconds;
    AddNote(*note, static_cast<int>(finger - fingerFreeAt.begin()), start, end, skill);
  }
}

void ScriptedFinger::AddNote(const Interaction& note, int finger, double start, double end, const Skill& skill) {
  const InteractionInfo& info = note.Info();
  float side = SideOfLane(info.FirstLaneIndex() + 1);
  bool held = info.EndExecuteTime > info.StartExecuteTime;
  if (!held && note.HasFlick()) start -= kTapSeconds;  // the judgement depends on the time of the swipe
  Add({start, TouchPhase::Began, finger, side, {}});
  if (held && skill.liftsEarly) return Add({(start + end) / 2, TouchPhase::Ended, finger, side, {}});
  if (As<const BaseSwitchHoldInteraction>(&note)) {
    AddSwitchHoldPath(note, finger, start, end);
    side = SideOfLane(note.GetLastLaneIndex() + 1);
  }
  Vec2 swipe;
  if (note.HasFlick()) {
    swipe = SwipeFor(logic::GetFlickDirection(*info.Data)) * (skill.swipesWrong ? -1.f : 1.f);
    Add({end, TouchPhase::Moved, finger, side, swipe});
  }
  Add({end + kTapSeconds, TouchPhase::Ended, finger, side, swipe});
}

void ScriptedFinger::AddSwitchHoldPath(const Interaction& note, int finger, double start, double end) {
  const auto& switchHold = static_cast<const BaseSwitchHoldInteraction&>(note);
  for (double time = start + kPathStep; time < end; time += kPathStep)
    if (auto side = PerfectLine::SideOfPath(switchHold, time)) Add({time, TouchPhase::Moved, finger, *side, {}});
}

void ScriptedFinger::Hold(double from, double to, int lane, int finger) {
  Add({from, TouchPhase::Began, finger, SideOfLane(lane), {}});
  Add({to, TouchPhase::Ended, finger, SideOfLane(lane), {}});
}

void ScriptedFinger::Swipe(double songTime, int lane, FlickDirection direction, int finger) {
  Vec2 swipe = SwipeFor(direction);
  Add({songTime - kTapSeconds, TouchPhase::Began, finger, SideOfLane(lane), {}});
  Add({songTime, TouchPhase::Moved, finger, SideOfLane(lane), swipe});
  Add({songTime + kTapSeconds, TouchPhase::Ended, finger, SideOfLane(lane), swipe});
}

void ScriptedFinger::Add(const Touch& touch) {
  auto place = touches.insert(std::ranges::upper_bound(touches, touch.songTime, {}, &Touch::songTime), touch);
  if (static_cast<std::size_t>(place - touches.begin()) < next) ++next;  // its time has already passed
}

void ScriptedFinger::Forget() {
  touches.clear();
  next = 0;
  LiftAll();
}

// ---- Sending touches

void ScriptedFinger::TouchWhatIsDue() {
  if (!beatmapPlayer->Playing) return;
  double songTime = gameController->SongTime();
  if (songTime < expectedSongTime - 0.02) {  // the song was rewound or started again
    LiftAll();
    next = std::ranges::lower_bound(touches, songTime, {}, &Touch::songTime) - touches.begin();
  }
  // Sends the touches between the last frame and this one. A real device also reports them afterwards.
  expectedSongTime = songTime + EngineClock::Current().FrameLength();
  for (; next < touches.size() && touches[next].songTime < expectedSongTime; ++next)
    Send(touches[next], expectedSongTime - touches[next].songTime);
}

void ScriptedFinger::TouchNow(TouchPhase phase, int lane, int finger) {
  Send({0, phase, finger, SideOfLane(lane), {}}, 0);
}

void ScriptedFinger::Send(const Touch& touch, double age) {
  bool& isDown = fingersDown.at(touch.finger);
  if (touch.phase == TouchPhase::Began) isDown = true;
  else if (!isDown) return;  // the finger was lifted when the song jumped
  if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled) isDown = false;

  if (touch.phase == TouchPhase::Began && !perfectLine->Locate()) throw Error("No track on the screen to play on");
  perfectLine->Send({touch.phase, touch.finger, touch.side, touch.swipe, TouchSource::CurrentTouchTime() - age * 1000});
}

void ScriptedFinger::LiftAll() {
  for (int finger = 0; finger < static_cast<int>(fingersDown.size()); ++finger)
    if (fingersDown[finger]) Send({0, TouchPhase::Canceled, finger, 0, {}}, 0);
}

// ---- Positions

float ScriptedFinger::SideOfLane(int lane) const { return perfectLine->SideOfLane(lane - 1); }

Vec2 ScriptedFinger::SwipeFor(FlickDirection direction) const {
  return InteractionUtils::CalculateFlickData(direction, *gameConfig).Dir.xy() * perfectLine->SwipeLength();
}

}  // namespace lumaro
