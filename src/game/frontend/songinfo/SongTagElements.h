#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"

namespace lumaro {

class DynamicContextImage;
class EngineFactory;
class Face;
class UIButton;

// on the event bus: a genre was tapped
struct SongTagListItemSelectedEvent {
  Ptr<config::SongTag> SongTag;
};

// One genre: its name, and whichever of its colour and pictures the template has a place for.
class SongTagElement final : public UIElement {
 public:
  void Setup(const config::SongTag* tag);
  void Setup(const Ptr<config::SongGenreTemplate>& genre);
  void OnInjected() override;

 private:
  Inject<EventBus> eventBus{optional};
  Ref<Face> tagLabel;
  Ref<UIButton> button;
  std::vector<Ref<Graphic>> tintableGraphics;
  Ref<DynamicContextImage> dynamicLargeImage, dynamicIconImage, dynamicBackgroundImage;
  Ptr<config::SongGenreTemplate> songTag;

 public:
  using Self = SongTagElement;
  using Authored = Fields<Component, &Self::tagLabel, &Self::button, &Self::tintableGraphics, &Self::dynamicLargeImage,
                          &Self::dynamicIconImage, &Self::dynamicBackgroundImage>;
};

// The genres of a song side by side: copies of one that stays hidden.
class SongTagElements final : public UIElement {
 public:
  void Setup(const std::vector<config::SongTag*>& tags);
  void Clear();
  void OnInjected() override;

 private:
  Inject<EngineFactory> engineFactory{optional};
  Ref<SongTagElement> prefab;
  std::vector<Ref<SongTagElement>> elements;

 public:
  using Authored = Fields<Component, &SongTagElements::prefab>;
};

}  // namespace lumaro
