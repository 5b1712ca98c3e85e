#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "game/ui/toasts/ToasterManager.h"

namespace lumaro {

// What a toast says. A picture takes the place of its lamp.
class ToasterElement final : public UIElement {
 public:
  Task<> Populate(ToasterManager::ToasterDisplayEntry entry);  // until its picture is there
  void SetImage(const Ref<Sprite>& image);

 private:
  Inject<EngineFactory> engineFactory;
  Ref<SceneObject> defaultImage;
  Ref<Image> customImage;

 public:
  using Authored = Fields<Component, &ToasterElement::defaultImage, &ToasterElement::customImage>;
};

// Lies above everything, and takes neither touches nor the back key.
class ToasterScreen final : public UIAnimationScreen {
 public:
  Task<> Show(ToasterManager::ToasterDisplayEntry entry);  // until it has gone again
  bool ShouldLockInteractionDuringTransition() const override { return false; }
  BackKey OnBackKey() override { return BackKey::NotMine; }

 private:
  float SecondsToStay() const;
  Ref<ToasterElement> toaster;

 public:
  using Authored = Fields<UIAnimationScreen, &ToasterScreen::toaster>;
};

}  // namespace lumaro
