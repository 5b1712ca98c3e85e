#include "game/ui/input/InteractionLocker.h"
#include "core/objects/Unhandled.h"

namespace lumaro {

static constexpr auto CH = "UI";
static constexpr int kBegunWhileLifted = 2705;
static constexpr int kEndedWhileLifted = 2706;

static Static<int> lockerResets;  // how often Reset() has removed all locks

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

InteractionLock::InteractionLock(EventBus& eventBus, std::string lockId)
    : bus(&eventBus), id(std::move(lockId)), resetsAtBegin(*lockerResets) {
  eventBus.Fire(BeginInteractionLock{id});
}

InteractionLock& InteractionLock::operator=(InteractionLock&& other) noexcept {
  if (this == &other) return *this;
  End();
  bus = std::exchange(other.bus, nullptr);
  id = std::move(other.id);
  resetsAtBegin = other.resetsAtBegin;
  return *this;
}

void InteractionLock::End() noexcept {
  const Weak<EventBus> eventBus = std::exchange(bus, nullptr);
  if (!eventBus || resetsAtBegin != *lockerResets) return;
  try {
    eventBus->Fire(EndInteractionLock{id});
  } catch (...) {
    ReportUnhandled(std::current_exception(), "end of an input lock");
  }
}

LiftedInteractionLock::LiftedInteractionLock(InteractionLocker* interactionLocker)
    : locker(interactionLocker), resetsAtBegin(*lockerResets) {
  if (!locker) return;
  ++locker->lifts;
  if (!locker->Locked()) return;
  ++locker->lockCounter;  // so that it is no error if all other locks end while input is on
  locker->ForceUnlock();
}

void LiftedInteractionLock::End() noexcept {
  const Weak<InteractionLocker> lifted = std::exchange(locker, nullptr);
  if (!lifted || resetsAtBegin != *lockerResets) return;
  try {
    if (--lifted->lifts > 0 || !lifted->forceUnlocked) return;
    --lifted->lockCounter;
    lifted->ResumeLock();
  } catch (...) {
    ReportUnhandled(std::current_exception(), "end of a lifted input lock");
  }
}

}  // namespace lumaro
