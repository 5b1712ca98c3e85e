#pragma once
#include "data/Ptr.h"
#include "engine/tween/Tween.h"
#include "game/config/values/RowId.h"
#include "game/ui/UIElement.h"
#include "model/config/beatmaps.fwd.h"
#include "model/noxaudio.fwd.h"

namespace lumaro {

class NoxAudio;
class EngineFactory;
class GachaBoxOpeningSequence;
class OpeningTempo;
class SongInfoElement;
class SongReveal;
class UIButton;

// Shows several songs from a box, and the player keeps one of them. A tap on a song plays its music.
class OpenCaseFlowBeatmapOptions final : public UIElement {
 public:
  Task<Ptr<config::BeatmapTemplate>> Choose(std::vector<Ptr<config::BeatmapTemplate>> options);
  Task<> Leave();  // after Choose: the chosen cover returns to the light, and the others fade out
  void OnInjected() override;

 private:
  void FanOut();
  Tween TakeChosen();
  void OnOptionChosen(int index);

  Inject<EngineFactory> engineFactory;
  Inject<NoxAudio> audio{optional};
  Inject<noxaudio::AudioConfig> audioConfig;
  Ref<OpeningTempo> tempo;
  Ref<GachaBoxOpeningSequence> box;
  Ref<SongReveal> songReveal;
  Ref<SongInfoElement> elementPrefab;  // a cover with a button; its parent's width is the width of the fan of covers
  Ref<UIButton> continueButton;
  RowId selectionAudioEvent;
  std::vector<Ptr<config::BeatmapTemplate>> activeOptions;
  std::vector<Ref<SongInfoElement>> elementsCreated;
  Ptr<config::BeatmapTemplate> optionSelected;
  Completion<> confirmed;

 public:
  using Self = OpenCaseFlowBeatmapOptions;
  using Authored = Fields<UIElement, &Self::tempo, &Self::box, &Self::songReveal, &Self::elementPrefab,
                          &Self::continueButton, &Self::selectionAudioEvent>;
};

}  // namespace lumaro
