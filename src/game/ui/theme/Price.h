#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class Face;

// A button that costs something, beside its coin or gem. On offer the old price is struck out. What is too dear looks
// switched off but can be pressed: the player is told what is missing.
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
