#pragma once
#include "data/Ptr.h"
#include "game/config/values/RowId.h"
#include "game/frontend/rewards/boxes/opening/GachaBox3DVisual.h"
#include "model/noxaudio.fwd.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

class EngineFactory;
class GachaBoxOpeningSequence;
class LightRays;
class NoxAudio;
class OpeningTempo;
class PaperFlakes;

struct GachaOpeningSequenceVisualChangedEvent {  // fired so that other screens can make room for the box
  Ref<GachaBoxOpeningSequence> Element;
  bool Visible = false;
};

// The opening box: it drops in, trembles while light comes out, and throws off its lid. The prizes come out of its
// opening. Template: Managed/boxes/OpeningBox. The content can bring boxes of its own. Their templates also have this
// component, with the parts that replace those of the usual box.
class GachaBoxOpeningSequence final : public UIElement {
 public:
  // Prepares the closed box, which is not visible yet.
  void Setup(const Ptr<config::BoxOpeningVisual>& visualSetup,
             const Ptr<vantor::model::CardSelectionTO>& cardSelection);
  void SetClosed();               // shows the closed box on the floor, without animation
  void SetOpen();                 // the same, with the lid off
  Task<> AnimateDownAndUnlock();  // ends when the lid flies off
  void Pulse();                   // squeezes the box when something comes out
  void Raise(Transform& prize);   // moves the prize and the light from the opening to the origin of the prize's parent
  void Leave();                   // the box sinks out of view; its light stays
  void FadeLight(float strength, float seconds);
  Vec3 Mouth() const;  // the position of the box's opening, in world coordinates

  void OnDisabled() override;

 private:
  void BringBox(const Ptr<config::BoxOpeningVisual>& visualSetup,
                const Ptr<vantor::model::CardSelectionTO>& cardSelection);
  void SwapPartsWith(GachaBoxOpeningSequence& other);
  Task<> Drop();
  Task<> Tremble(float strength);
  void FlingOpen();
  void Play(std::string_view sound) const;
  void PostRecordBoxSwitch() const;

  Inject<EngineFactory> engineFactory;
  Inject<NoxAudio> audio{optional};
  Inject<noxaudio::AudioConfig> audioConfig;
  Inject<Signal<GachaOpeningSequenceVisualChangedEvent>> visualChanged;
  Ref<OpeningTempo> tempo;
  Ref<GachaBox3DVisual> visual;
  Ref<RectTransform> box, lid;
  Ref<CanvasGroup> boxGroup, lidGroup;
  Ref<LightRays> rays;
  Ref<PaperFlakes> flakes;
  RowId recordBoxSwitch;                    // a sound trigger, for when the box appears
  Ref<GachaBoxOpeningSequence> broughtBox;  // holds the parts of the usual box while its own are shown
  int setupCount = 0;
  bool isLoading = false;  // a box of the content is about to replace the usual one
  bool needToDispatchHiding = false;

 public:
  using Self = GachaBoxOpeningSequence;
  using Authored = Fields<UIElement, &Self::tempo, &Self::visual, &Self::box, &Self::lid, &Self::boxGroup,
                          &Self::lidGroup, &Self::rays, &Self::flakes, &Self::recordBoxSwitch>;
};

}  // namespace lumaro
