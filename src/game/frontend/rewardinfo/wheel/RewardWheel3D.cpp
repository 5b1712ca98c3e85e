#include "game/frontend/rewardinfo/wheel/RewardWheel3D.h"

#include <numbers>

#include "core/time/FrameClock.h"
#include "engine/assets/Animation.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "game/app/GameObjectUtils.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/rewardinfo/effects/PaperFlakes.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelScene.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelSegment.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelSpinMonitor.h"
#include "game/ui/images/Image3DRender.h"
#include "game/ui/input/AnyTouch.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/liveevents/TieredGachasSystem.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/random/VexorRandom.h"
#include "model/config/game.h"
#include "model/config/sounds.h"
#include "model/vantor.model/boxes.h"

namespace lumaro {

static constexpr int kRewardNotOnWheel = 8262;  // an error code
static constexpr float kSpinUpSeconds = 0.5f;
static constexpr float kCameraTurnsSeconds = 0.3f;  // from wherever the camera is into its next movement
static constexpr float kCoinSeconds = 0.35f;        // the flight of one ticket into the wheel
static constexpr float kCoinPauseSeconds = 0.08f;   // between two tickets
static constexpr float kLongestThrowSeconds = 1;    // for all tickets
static constexpr float kStopRate = 4;               // the share of the speed that the wheel loses in a second
static constexpr float kAlmostStill = 0.1f;         // degrees per second
static constexpr double kLongestTapSeconds = 0.3;
static constexpr double kGripSeconds = 0.25;
static constexpr float kLeastRunOut = 500;  // degrees; the smallest angle in which the wheel slows down
static constexpr float kInnerRing = 0.25f;  // as a share of the wheel's radius

static float In360(float degrees) { return degrees - 360 * std::floor(degrees / 360); }

void RewardWheel3D::OnInjected() {
  scene = engineFactory->InstantiateFromPrefab(scenePrefab);
  scene->image3DRender->SetTargetRawImage(image);
  scene->spinMonitor->Follow(*this);
  scene->Owner()->SetActive(ActiveInHierarchy());
}

void RewardWheel3D::Setup(const Ptr<config::TieredGachaRewardsSet>& gachaRewards,
                          const Ptr<vantor::model::TieredGachaDataTO>& gachaData, std::optional<int> randomSeed) {
  if (rewardsSet) throw InvalidOperationError("Already drawn.");
  rewardsSet = gachaRewards;
  gachaDataTO = gachaData;
  randomSetupSeed = randomSeed.value_or(gachaRewards->displayRandomSeed);
  for (const RewardSegmentData& slot : LayOutWheel(*tieredGachas, *gachaRewards, numSegments, randomSetupSeed)) {
    const auto& prefabs = scene->tieredSegmentPrefabs;
    const Ref<RewardWheelSegment>& prefab =
        prefabs.at(std::min(static_cast<std::size_t>(slot.Tier), prefabs.size() - 1));
    RewardWheelSegment* segment = engineFactory->InstantiateFromPrefab(prefab, scene->rotationRoot);
    segment->Owner()->SetActive(true);
    segment->Placement()->SetLocalRotation(
        Quat::Euler({0, 0, -DegreesPerSegment() * static_cast<float>(segments.size())}));
    segment->Populate(slot, numSegments);
    segments.push_back(segment);
  }
  UpdateClaimedStates();
}

void RewardWheel3D::UpdateClaimedStates() {
  for (const Ref<RewardWheelSegment>& segment : segments) {
    const RewardSegmentData& slot = segment->Slot();
    segment->SetClaimed(
        slot.Reward && !tieredGachas->UniqueRewardClaimable(*rewardsSet, gachaDataTO.get(), *slot.Reward));
  }
}

void RewardWheel3D::SetRotation(float degrees) {
  rotation = degrees;
  scene->rotationRoot->SetLocalRotation(Quat::Euler({0, 0, -In360(rotation)}));
}

config::BaseRewardTemplate* RewardWheel3D::RewardAt(float angle) const {
  if (segments.empty()) return nullptr;
  const auto index = static_cast<std::size_t>(std::lround(In360(angle - rotation) / DegreesPerSegment()));
  return segments[index % segments.size()]->Slot().Reward.get();
}

// ---- Turning by itself or by a finger

float RewardWheel3D::FrameSeconds() const { return FrameClock::Current().DeltaTime() * speedUp; }

void RewardWheel3D::OnEnabled() {
  SetActiveIfExists(scene, true);
  // Makes the picture now. Without it, the image would be white in this frame.
  if (scene) scene->image3DRender->OnUpdate();
  touchedAngle.reset();  // the finger may have left while the wheel was hidden
  rotationSpd /= 2;      // a wheel that was thrown has calmed down meanwhile
}

void RewardWheel3D::OnDisabled() {
  if (!scene) return;
  scene->image3DRender->CleanRender();
  scene->Owner()->SetActive(false);
}

void RewardWheel3D::OnDestroyed() {
  if (scene) Destroy(scene->Owner());
}

void RewardWheel3D::OnUpdate() {
  if (canSkip && AnyTouch::WentDown()) speedUp = std::max(1.0f, skipSpeed);
  const float seconds = FrameSeconds();
  if (claiming || holdsStill || seconds <= 0) return;
  if (touchedAngle) {
    // The finger stops the wheel within a moment, not at once.
    const double held = FrameClock::Current().Time() - touchedDownTime;
    SetRotation(rotation + rotationSpd * seconds * static_cast<float>(std::max(0.0, 1 - held / kGripSeconds)));
    ApproachSpeed((rotation - lastRotation) / seconds, rotationDragThrowSpeed);
  } else {
    const bool isSlower = rotationSpd * idealRotation > 0 && std::abs(rotationSpd) <= std::abs(idealRotation);
    ApproachSpeed(idealRotation, isSlower ? rotationSpeedUpSpeed : rotationSlowDownSpeed);
    SetRotation(rotation + rotationSpd * seconds);
  }
  lastRotation = rotation;
}

void RewardWheel3D::ApproachSpeed(float speed, float rate) {
  rotationSpd = std::lerp(rotationSpd, speed, std::min(1.0f, rate * FrameSeconds()));
}

// The finger touches the picture. The ray of the scene's camera through that point leads to the disc.
std::optional<Vec2> RewardWheel3D::PlaceOnDisc(const PointerEvent& event) const {
  const RectTransform& picture = *As<RectTransform>(image->Placement());
  const std::optional<Vec2> touched = ScreenPointToLocal(picture, event.position, event.camera);
  if (!touched) return {};
  const Rect area = picture.Rect();
  const Camera& camera = *scene->image3DRender->Cam();
  const Vec2 pixel{(touched->x - area.x) / area.width * static_cast<float>(camera.PixelWidth()),
                   (touched->y - area.y) / area.height * static_cast<float>(camera.PixelHeight())};
  return ScreenPointToLocal(*As<RectTransform>(scene->rotationRoot->Parent()), pixel, scene->image3DRender->Cam());
}

std::optional<float> RewardWheel3D::AngleOf(const PointerEvent& event) const {
  const std::optional<Vec2> point = PlaceOnDisc(event);
  const float radius = scene->rotationRoot->Rect().width / 2;
  if (claiming || holdsStill || !point || point->Length() < kInnerRing * radius ||
      (!touchedAngle && point->Length() > radius))
    return {};
  return std::atan2(point->x, point->y) * 180 / std::numbers::pi_v<float>;
}

void RewardWheel3D::OnPointerDown(PointerEvent& event) {
  touchedDownTime = FrameClock::Current().Time();
  touchedAngle = AngleOf(event);
  touchedBy = event.finger;
}

void RewardWheel3D::OnPointerUp(PointerEvent& event) {
  if (event.finger == touchedBy) touchedAngle.reset();
}

void RewardWheel3D::OnBeginDrag(PointerEvent& event) {
  if (event.finger == touchedBy) touchedAngle = AngleOf(event);
}

void RewardWheel3D::OnDrag(PointerEvent& event) {
  const std::optional<float> angle = touchedAngle && event.finger == touchedBy ? AngleOf(event) : std::nullopt;
  if (!angle) return;
  SetRotation(rotation + In360(*angle - *touchedAngle + 180) - 180);
  touchedAngle = angle;
}

void RewardWheel3D::OnPointerClick(PointerEvent& event) {
  if (FrameClock::Current().Time() - touchedDownTime > kLongestTapSeconds) return;
  const std::optional<float> angle = AngleOf(event);
  if (angle && RewardClicked && RewardAt(*angle)) RewardClicked(RewardAt(*angle));
}

// ---- Spinning to a prize

Task<> RewardWheel3D::SpinToClaim(Ptr<config::BaseRewardTemplate> reward, int ticketsUsed, bool skippable) {
  if (segments.empty() || std::exchange(claiming, true)) co_return;
  touchedAngle.reset();  // a finger that holds the wheel lets go of it
  // Resets the wheel even if the spin is stopped or fails.
  struct SpinEnd {
    Weak<RewardWheel3D> wheel;
    ~SpinEnd() {
      if (!wheel) return;
      wheel->claiming = false;
      wheel->canSkip = false;
      wheel->speedUp = 1;
    }
  } const spinEnd{this};
  canSkip = skippable;
  for (const Ref<RewardWheelSegment>& segment : segments) segment->SetLit(false);
  logic::VexorRandom random(randomSetupSeed + gachaDataTO->totalClaimCount +
                            static_cast<int>(playerData->ProfileCreationTime().UnixMilliseconds()));
  const int target = PrepSegmentToSpinTo(reward, random.Range(0, 1 << 20));
  // Within the segment, so that the wheel never stops on a border.
  const float aside = 0.75f * (random.GetFloat() - 0.5f);

  TaskHandle coins;
  if (ticketsUsed > 0)
    coins = StartCoroutine(EnterCoinsTask(
        std::max(1, static_cast<int>(std::nearbyint(coinsCountMulti * static_cast<float>(ticketsUsed))))));
  // The wheel comes to rest while the tickets fly in.
  for (; !coins.Done() || std::abs(rotationSpd) > kAlmostStill; co_await NextFrame()) {
    ApproachSpeed(0, kStopRate);
    SetRotation(rotation + rotationSpd * FrameSeconds());
  }
  MoveCamera(scene->cameraInClip);
  co_await SpinUp();
  canSkip = false;
  segments[target]->ChosenToLand();
  co_await SpinDown((aside - static_cast<float>(target)) * DegreesPerSegment());

  speedUp = 1;
  segments[target]->SetLit(true);
  segments[target]->Landed();
  landedVfx->Burst(segments[target]->Slot().Tier == 0 ? 90 : 40);
  co_await Wait(postSpinLandDelaySecs);
  UpdateClaimedStates();
  holdsStill = true;
}

int RewardWheel3D::PrepSegmentToSpinTo(const Ptr<config::BaseRewardTemplate>& reward, int chance) {
  std::vector<int> showingIt;
  for (int index = 0; index < numSegments; ++index)
    if (segments[index]->Slot().Reward == reward) showingIt.push_back(index);
  if (!showingIt.empty()) return showingIt[chance % showingIt.size()];

  // A replacement for something that the player already owns is not on the wheel. It gets the segment of a similar
  // prize.
  Logger::Error(kRewardNotOnWheel, Concat("Unable to find the correct segment with reward [",
                                          reward->Type().ShortName(), "], we'll try make it up."));
  const auto alike = std::ranges::find_if(segments, [&](const auto& each) {
    return each->Slot().Reward && &each->Slot().Reward->Type() == &reward->Type();
  });
  const int index = alike == segments.end() ? 0 : static_cast<int>(alike - segments.begin());
  segments[index]->Populate({reward, segments[index]->Slot().Tier}, numSegments);
  return index;
}

Task<> RewardWheel3D::EnterCoinsTask(int coins) {
  audio->PostEvent(gameConfig->Audio->PrizeWheelCoinSpend());
  const float pause = std::min(kCoinPauseSeconds, kLongestThrowSeconds / static_cast<float>(coins));
  for (int thrown = 0; thrown < coins; ++thrown) {
    RectTransform* coin = engineFactory->InstantiateFromPrefab(coinEnterPrefab, coinEnterPrefab->Parent());
    coin->Owner()->SetActive(true);
    AnchoredMoveTo(*coin, {}, kCoinSeconds)
        .Ease(EaseKind::OutCubic)
        .OnComplete()
        .Add({coin, [coin] { Destroy(coin->Owner()); }});
    co_await Wait(pause / speedUp);
  }
  co_await Wait(kCoinSeconds / speedUp);
}

Task<> RewardWheel3D::SpinUp() {
  audio->PostEvent(gameConfig->Audio->PrizeWheelSpinUp());
  rotationSpd = 0;
  for (float passed = 0; passed < kSpinUpSeconds + spinMinSecs; passed += FrameSeconds()) {
    SetRotation(rotation + spinSpeed * std::min(1.0f, passed / kSpinUpSeconds) * FrameSeconds());
    co_await NextFrame();
  }
}

// Starts with the current speed and slows down smoothly. The cubic curve starts three times as fast as its average.
Task<> RewardWheel3D::SpinDown(float finalRotation) {
  audio->PostEvent(gameConfig->Audio->PrizeWheelSpinDown());
  const float from = rotation, way = kLeastRunOut + In360(finalRotation - from - kLeastRunOut),
              seconds = 3 * way / spinSpeed;
  for (float passed = 0; passed < seconds; passed += FrameSeconds()) {
    SetRotation(from + way * Evaluate(EaseKind::OutCubic, passed, seconds));
    co_await NextFrame();
  }
  SetRotation(from + way);
}

void RewardWheel3D::ZoomCamBackOut() {
  holdsStill = false;
  lastRotation = rotation;  // a finger that comes now has not caused the spin
  for (const Ref<RewardWheelSegment>& segment : segments) segment->SetLit(false);
  MoveCamera(scene->cameraOutClip);
}

bool RewardWheel3D::IsLarge() const {
  return claiming || holdsStill || (scene->cameraAni && scene->cameraAni->IsPlaying());
}

void RewardWheel3D::MoveCamera(const Ref<AnimationClip>& clip) {
  if (scene->cameraAni && clip) scene->cameraAni->CrossFade(clip->Name(), kCameraTurnsSeconds);
}

}  // namespace lumaro
