#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class Face;

// A button with a price. During an offer, it also shows the old price with a line through it. If the player has too
// little currency, the button looks disabled but can be pressed. The player then learns what is missing.
class Price final : public Component {
 public:
  void SetOffer(std::string_view oldPrice, std::string_view saving);  // empty: no offer
  void SetTooDear(bool tooDear);
  void OnAuthored() override { Apply(); }
  void OnCreated() override { Apply(); }

 private:
  void Apply();
  std::string oldPrice, saving;
  bool tooDear = false;
  Ref<Face> badge;

 public:
  using Authored = Fields<Component, &Price::oldPrice, &Price::saving, &Price::tooDear, &Price::badge>;
};

}  // namespace lumaro
