#include "game/frontend/rewards/boxes/opening/GachaBoxOpeningSequence.h"

#include "core/time/FrameClock.h"
#include "engine/scene/RectTransform.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/rewardinfo/effects/LightRays.h"
#include "game/frontend/rewardinfo/effects/PaperFlakes.h"
#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/boxes.h"
#include "model/noxaudio.h"
#include "model/vantor.model/boxes.h"

namespace lumaro {

static constexpr Vec3 kWhole{1, 1, 1};
static constexpr float kDropHeight = 1400;
static constexpr float kLongestBoxLoad = 2;  // seconds; then the usual box opens

void GachaBoxOpeningSequence::Setup(const Ptr<config::BoxOpeningVisual>& visualSetup,
                                    const Ptr<vantor::model::CardSelectionTO>& cardSelection) {
  ++setupCount;
  if (broughtBox) {
    SwapPartsWith(*broughtBox);
    Destroy(std::exchange(broughtBox, nullptr)->Owner());
  }
  SetClosed();
  boxGroup->SetAlpha(0);
  Tweens::KillAll(rays);
  rays->SetTint({1, 1, 1, 0});
  visual->Setup(visualSetup.get(), cardSelection.get());
  isLoading = visualSetup && visualSetup->asset() && visualSetup->asset()->prefab();
  if (isLoading) BringBox(visualSetup, cardSelection);
}

void GachaBoxOpeningSequence::BringBox(
    const Ptr<config::BoxOpeningVisual>& visualSetup, const Ptr<vantor::model::CardSelectionTO>& cardSelection) {
  const auto show = [this, visualSetup, cardSelection, setup = setupCount](GachaBoxOpeningSequence* brought) {
    if (setup != setupCount || !isLoading) {  // too late
      if (brought) Destroy(brought->Owner());
      return;
    }
    isLoading = false;
    if (!brought) return;
    broughtBox = brought;
    SwapPartsWith(*brought);
    SetClosed();
    boxGroup->SetAlpha(0);
    visual->Setup(visualSetup.get(), cardSelection.get());
  };
  engineFactory->InstantiateFromEngineAsset<GachaBoxOpeningSequence>(
      visualSetup->asset()->prefab(), {this, show}, Placement());
}

// Parts that the other box lacks are not exchanged.
void GachaBoxOpeningSequence::SwapPartsWith(GachaBoxOpeningSequence& other) {
  const auto swapIfPresent = [](auto& mine, auto& others) {
    if (others) std::swap(mine, others);
  };
  swapIfPresent(visual, other.visual);
  swapIfPresent(box, other.box);
  swapIfPresent(lid, other.lid);
  swapIfPresent(boxGroup, other.boxGroup);
  swapIfPresent(lidGroup, other.lidGroup);
  swapIfPresent(rays, other.rays);
  swapIfPresent(flakes, other.flakes);
}

void GachaBoxOpeningSequence::SetClosed() {
  for (const Ref<RectTransform>& part : {box, lid}) {
    Tweens::KillAll(part);
    part->SetAnchoredPosition({});
    part->SetLocalRotation({});
    part->SetLocalScale(kWhole);
  }
  Tweens::KillAll(rays->Placement());
  rays->Placement()->SetLocalPosition({});
  Tweens::KillAll(boxGroup);
  boxGroup->SetAlpha(1);
  lidGroup->SetAlpha(1);
}

void GachaBoxOpeningSequence::SetOpen() {
  SetClosed();
  lidGroup->SetAlpha(0);
  PostRecordBoxSwitch();
  Play("BoxOpens");
}

Task<> GachaBoxOpeningSequence::AnimateDownAndUnlock() {
  needToDispatchHiding = true;
  visualChanged->Dispatch({this, /*Visible=*/true});
  for (float waited = 0; isLoading && waited < kLongestBoxLoad; waited += FrameClock::Current().DeltaTime())
    co_await NextFrame();
  isLoading = false;
  PostRecordBoxSwitch();
  co_await Drop();
  Play("BoxTrembles");
  for (float strength : {0.35f, 0.65f, 1.0f}) co_await Tremble(strength);
  co_await tempo->Run(ScaleTo(*box, {1.14f, 0.8f, 1}, 0.22f)).Wait();  // squeezes the box before it opens
  tempo->BeginStage();
  FlingOpen();
}

Task<> GachaBoxOpeningSequence::Drop() {
  boxGroup->SetAlpha(1);
  box->SetAnchoredPosition({0, kDropHeight});
  box->SetLocalScale({0.88f, 1.14f, 1});
  co_await tempo->Run(AnchoredMoveTo(*box, {}, 0.36f).Ease(EaseKind::InQuad)).Wait();
  Play("BoxLands");
  co_await tempo->Run(ScaleTo(*box, {1.16f, 0.82f, 1}, 0.07f)).Wait();
  co_await tempo->Run(ScaleTo(*box, kWhole, 0.28f).Ease(EaseKind::OutBack)).Wait();
}

// Lifts the lid a little. Each time more light comes out. It takes a quarter of a second, to match the sound.
Task<> GachaBoxOpeningSequence::Tremble(float strength) {
  tempo->Run(PunchRotation(*box, {0, 0, 7 * strength}, 0.24f, 16));
  tempo->Run(PunchPosition(*lid, {0, 40 * strength, 0}, 0.24f, 8, 0));
  FadeLight(0.4f * strength, 0.2f);
  co_await tempo->Pause(0.25f);
}

void GachaBoxOpeningSequence::FlingOpen() {
  Play("BoxOpens");
  flakes->Burst(70);
  FadeLight(1, 0.12f);
  tempo->Run(ScaleTo(*rays->Placement(), kWhole, 0.6f).From(Vec3(0.5f, 0.5f, 1)).Ease(EaseKind::OutCubic));
  tempo->Run(ScaleTo(*box, kWhole, 0.45f).From(Vec3(0.86f, 1.22f, 1)).Ease(EaseKind::OutBack));
  tempo->Run(AnchoredMoveTo(*lid, {330, 1000}, 0.55f).Ease(EaseKind::OutCubic));
  tempo->Run(RotateTo(*lid, {0, 0, -70}, 0.55f));
  tempo->Run(FadeTo(*lidGroup, 0, 0.25f).Delay(0.2f));
}

void GachaBoxOpeningSequence::Pulse() { tempo->Run(ScaleTo(*box, kWhole, 0.14f).From(Vec3(1.05f, 0.94f, 1))); }

void GachaBoxOpeningSequence::Raise(Transform& prize) {
  prize.SetPosition(Mouth());
  tempo->Run(LocalMoveTo(prize, {}, 0.7f).Ease(EaseKind::OutCubic));
  tempo->Run(MoveTo(*rays->Placement(), prize.Parent()->Position(), 0.7f).Ease(EaseKind::OutCubic));
  tempo->Run(ScaleTo(prize, {1, 1, 1}, 0.7f).From(Vec3(0.1f, 0.1f, 1)).Ease(EaseKind::OutBack));
  tempo->Run(RotateTo(prize, {}, 0.9f).From(Vec3(0, 0, 24)).Ease(EaseKind::OutBack));
}

void GachaBoxOpeningSequence::Leave() {
  tempo->Run(AnchoredMoveTo(*box, {0, -420}, 0.35f).Ease(EaseKind::InBack));
  tempo->Run(FadeTo(*boxGroup, 0, 0.22f).Delay(0.13f));
}

void GachaBoxOpeningSequence::FadeLight(float strength, float seconds) {
  Tweens::KillAll(rays);
  tempo->Run(FadeTo(*rays, strength, seconds));
}

Vec3 GachaBoxOpeningSequence::Mouth() const { return rays->Placement()->Position(); }

void GachaBoxOpeningSequence::OnDisabled() {
  if (std::exchange(needToDispatchHiding, false) && visualChanged) visualChanged->Dispatch({this, /*Visible=*/false});
}

// A box that the content brings has its own.
void GachaBoxOpeningSequence::PostRecordBoxSwitch() const {
  const RowId sound = broughtBox ? broughtBox->recordBoxSwitch : recordBoxSwitch;
  if (audio) audio->PostEvent(audioConfig->GetAudioTriggerById(sound));
}

void GachaBoxOpeningSequence::Play(std::string_view sound) const {
  if (audio) audio->PostEvent(sound);
}

}  // namespace lumaro
