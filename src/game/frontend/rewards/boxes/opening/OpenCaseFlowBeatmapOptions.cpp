#include "game/frontend/rewards/boxes/opening/OpenCaseFlowBeatmapOptions.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/rewards/boxes/opening/GachaBoxOpeningSequence.h"
#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/frontend/rewards/boxes/opening/SongReveal.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/beatmaps.h"
#include "model/noxaudio.h"

namespace lumaro {

static constexpr float kSelected = 1.12f, kPassedOver = 0.86f;  // scales
static constexpr float kTakeSeconds = 0.45f;

void OpenCaseFlowBeatmapOptions::OnInjected() {
  continueButton->AddListener({this, [this] { confirmed.Set(); }});
}

Task<Ptr<config::BeatmapTemplate>> OpenCaseFlowBeatmapOptions::Choose(
    std::vector<Ptr<config::BeatmapTemplate>> options) {
  activeOptions = std::move(options);
  confirmed = {};
  continueButton->SetInteractable(false);
  Owner()->SetActive(true);
  FanOut();
  co_await tempo->Pause(0.5f);
  box->Leave();

  co_await tempo->WaitForPlayer(confirmed);
  continueButton->SetInteractable(false);
  co_return optionSelected;
}

Task<> OpenCaseFlowBeatmapOptions::Leave() {
  const Tween taken = TakeChosen();
  co_await songReveal->Leave();
  co_await taken.Wait();
  for (const Ref<SongInfoElement>& element : std::exchange(elementsCreated, {})) Destroy(element->Owner());
  Owner()->SetActive(false);
  optionSelected = nullptr;
}

void OpenCaseFlowBeatmapOptions::FanOut() {
  RectTransform& fan = *As<RectTransform>(elementPrefab->Placement()->Parent());
  const int count = static_cast<int>(activeOptions.size());
  const float step = fan.Rect().width / static_cast<float>(count);
  for (int index = 0; index < count; ++index) {
    SongInfoElement* element = engineFactory->InstantiateFromPrefab(elementPrefab, &fan);
    element->Owner()->SetActive(true);
    element->Setup(*activeOptions[index]);
    element->GetComponent<UIButton>()->AddListener({this, [this, index] { OnOptionChosen(index); }});
    elementsCreated.push_back(element);

    const float fromMiddle = static_cast<float>(index) - static_cast<float>(count - 1) / 2;
    Transform& cover = *element->Placement();
    cover.SetPosition(box->Mouth());
    tempo->Run(
        LocalMoveTo(cover, {fromMiddle * step, -30 * fromMiddle * fromMiddle, 0}, 0.5f).Ease(EaseKind::OutCubic));
    tempo->Run(RotateTo(cover, {0, 0, -7 * fromMiddle}, 0.5f));
    tempo->Run(ScaleTo(cover, {1, 1, 1}, 0.5f).From(Vec3(0.1f, 0.1f, 1)).Ease(EaseKind::OutBack));
  }
  elementsCreated[count / 2]->Placement()->SetAsLastSibling();
}

// The chosen cover returns to the light, from which it is then raised, and the others fade out.
Tween OpenCaseFlowBeatmapOptions::TakeChosen() {
  Tween taken;
  for (std::size_t index = 0; index < elementsCreated.size(); ++index) {
    CanvasGroup& cover = *elementsCreated[index]->GetComponent<CanvasGroup>();
    if (activeOptions[index] != optionSelected) {
      tempo->Run(FadeTo(cover, 0, Motion::kScreenOut.seconds));
      continue;
    }
    tempo->Run(MoveTo(*cover.Placement(), box->Mouth(), kTakeSeconds).Ease(EaseKind::InCubic));
    taken = tempo->Run(ScaleTo(*cover.Placement(), {0.1f, 0.1f, 1}, kTakeSeconds).Ease(EaseKind::InCubic));
  }
  return taken;
}

void OpenCaseFlowBeatmapOptions::OnOptionChosen(int index) {
  optionSelected = activeOptions[index];
  if (audio) audio->PostAudioEvent(audioConfig->GetAudioEventById(selectionAudioEvent));
  continueButton->SetInteractable(true);
  songReveal->Preview(optionSelected);
  for (const Ref<SongInfoElement>& element : elementsCreated) {
    const float size = element == elementsCreated[index] ? kSelected : kPassedOver;
    ScaleTo(*element->Placement(), {size, size, 1}, Motion::kRelease.seconds).Ease(Motion::kRelease.ease);
  }
  elementsCreated[index]->Placement()->SetAsLastSibling();
}

}  // namespace lumaro
