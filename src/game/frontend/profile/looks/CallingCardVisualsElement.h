#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/UIElement.h"

namespace lumaro::logic {
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class Face;
class StreamableImageUI;

// What a calling card looks like: its picture, and on an elite one how far its owner has come in the season.
class CallingCardVisualsElement final : public UIElement {
 public:
  // none: the player's own level
  void Setup(const CallingCardTemplate& callingCardTemplate, const model::CallingCardTO* callingCard);

 private:
  Inject<logic::UserSeasons> userSeasons;

  Ref<StreamableImageUI> streamableImage;
  Ref<Face> seasonLevelLabel;

 public:
  using Authored =
      Fields<UIElement, &CallingCardVisualsElement::streamableImage, &CallingCardVisualsElement::seasonLevelLabel>;
};

}  // namespace lumaro
