#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

class DynamicContextImage;
class EngineFactory;
class Face;
class UIButton;

// Fired on the event bus when a genre is tapped.
struct SongTagListItemSelectedEvent {
  Ptr<config::SongTag> SongTag;
};

// Shows one genre: its name, its colour and its pictures. All parts are optional in the template.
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

// Shows the genres of a song in a row. They are copies of a hidden template.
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
