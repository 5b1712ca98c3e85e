#pragma once
#include "game/services/social/SocialNames.h"
#include "game/ui/UIElement.h"
#include "model/vantor.model/cosmetics.fwd.h"

namespace lumaro::logic {
class UserSeasons;
}  // namespace lumaro::logic

namespace lumaro {

class Face;
class StreamableImageUI;

// The picture of a calling card. Elite cards also show the owner's level in the season.
class CallingCardVisualsElement final : public UIElement {
 public:
  // If `callingCard` is null, the user's own level is shown.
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
