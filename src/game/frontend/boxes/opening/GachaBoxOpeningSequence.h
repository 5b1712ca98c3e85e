#pragma once
#include "game/frontend/boxes/opening/GachaBox3DVisual.h"

namespace lumaro {

class GachaBoxOpeningSequence;
class LightRays;
class NoxAudio;
class OpeningTempo;
class PaperFlakes;

struct GachaOpeningSequenceVisualChangedEvent {  // for screens that must make room for it
  Ref<GachaBoxOpeningSequence> Element;
  bool Visible = false;
};

// The box itself: it drops in, trembles with the light inside, and throws off its lid. Whatever is in it comes out of
// its mouth. Template: Managed/boxes/OpeningBox.
class GachaBoxOpeningSequence final : public UIElement {
 public:
  // closed, not seen yet
  void Setup(const config::BoxOpeningVisual* visualSetup, const logic::model::CardSelectionTO* cardSelection);
  void SetClosed();               // at once, standing on the floor
  void SetOpen();                 // the same without its lid
  Task<> AnimateDownAndUnlock();  // until the lid flies
  void Pulse();                   // something leaves it
  void Raise(Transform& prize);   // out of its mouth, to the origin of its parent
  void Leave();                   // it sinks away; its light stays
  void FadeLight(float strength, float seconds);
  Vec3 Mouth() const;  // in the world

  void OnDisabled() override;

 private:
  Task<> Drop();
  Task<> Tremble(float strength);
  void FlingOpen();
  void Play(std::string_view sound) const;

  Inject<NoxAudio> audio{optional};
  Inject<Signal<GachaOpeningSequenceVisualChangedEvent>> visualChanged;
  Ref<OpeningTempo> tempo;
  Ref<GachaBox3DVisual> visual;
  Ref<RectTransform> box, lid;
  Ref<CanvasGroup> boxGroup, lidGroup;
  Ref<LightRays> rays;
  Ref<PaperFlakes> flakes;
  bool needToDispatchHiding = false;

 public:
  using Self = GachaBoxOpeningSequence;
  using Authored = Fields<UIElement, &Self::tempo, &Self::visual, &Self::box, &Self::lid, &Self::boxGroup,
                          &Self::lidGroup, &Self::rays, &Self::flakes>;
};

}  // namespace lumaro
