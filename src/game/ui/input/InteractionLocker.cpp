#include "game/ui/input/InteractionLocker.h"

#include "engine/ui/EventSystem.h"

namespace lumaro {

static constexpr auto CH = "UI";
static constexpr int kBegunWhileLifted = 2705;
static constexpr int kEndedWhileLifted = 2706;

static Static<int> lockerResets;

void InteractionLocker::OnInjected() {
  eventBus->AddListener<BeginInteractionLock>(this, &InteractionLocker::OnBegin);
  eventBus->AddListener<EndInteractionLock>(this, &InteractionLocker::OnEnd);
}

void InteractionLocker::BeginLock(const std::string& id) {
  if (lockCounter == 0) {
    if (forceUnlocked)
      Logger::ErrorCh(CH, kBegunWhileLifted, "Trying to begin an interaction lock while ForceUnlock is on");
    SwitchInput(false);
  }
  ++lockCounter;
  if (!id.empty()) lockIds.push_back(id);
  Logger::LogCh(CH, "Beginning interaction lock - ", id, "[Counter:", lockCounter, "]");
}

void InteractionLocker::EndLock(const std::string& id) {
  bool neverBegun = lockCounter == 0;
  if (!neverBegun) --lockCounter;
  if (auto found = std::find(lockIds.begin(), lockIds.end(), id); found != lockIds.end()) lockIds.erase(found);
  Logger::LogCh(CH, "Ending lock - ", id, "[Counter:", lockCounter, "]");

  if (neverBegun) return Logger::WarnCh(CH, Concat("More locks have ended than began - ", id));
  if (lockCounter > 0) return;
  if (forceUnlocked)
    Logger::ErrorCh(CH, kEndedWhileLifted, "Trying to end an interaction lock while ForceUnlock is on");
  SwitchInput(true);
}

void InteractionLocker::Reset() {
  if (lockCounter == 0) return;
  ++*lockerResets;
  forceUnlocked = false;
  lifts = 0;
  lockCounter = 0;
  lockIds.clear();
  SwitchInput(true);
}

int InteractionLocker::Resets() { return *lockerResets; }

void InteractionLocker::ForceUnlock() {
  if (lockCounter == 0) return;
  forceUnlocked = true;
  SwitchInput(true);
}

void InteractionLocker::ResumeLock() {
  if (!forceUnlocked) return;
  forceUnlocked = false;
  if (lockCounter > 0) SwitchInput(false);  // otherwise all locks have ended meanwhile, and input stays on
}

void InteractionLocker::SwitchInput(bool on) {
  Logger::LogCh(CH, on ? "Enabling event system" : "Disabling event system");
  if (eventSystem) eventSystem->SetEnabled(on);  // may be destroyed before the last lock when the game quits
  if (eventBus) eventBus->Fire(InteractionLockStateChanged{.LockEnabled = !on});
}

}  // namespace lumaro
