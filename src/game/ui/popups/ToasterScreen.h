#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/popups/ToasterManager.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

// The content of a toast. It shows a custom picture or the default one.
class ToasterElement final : public UIElement {
 public:
  // Returns the message when the picture is loaded.
  Task<std::string> Populate(ToasterManager::ToasterDisplayEntry entry);
  void SetImage(const Ref<Sprite>& image);

 private:
  Inject<EngineFactory> engineFactory;
  Ref<SceneObject> defaultImage;  // optional, like the next one
  Ref<Image> customImage;

 public:
  using Authored = Fields<Component, &ToasterElement::defaultImage, &ToasterElement::customImage>;
};

// The screen for toasts. It is in front of everything and ignores touches and the back key.
class ToasterScreen final : public UIAnimationScreen {
 public:
  Task<> Show(ToasterManager::ToasterDisplayEntry entry);  // returns when the toast has disappeared
  bool ShouldLockInteractionDuringTransition() const override { return false; }
  BackKey OnBackKey() override { return BackKey::NotMine; }

 private:
  float SecondsToStay(const std::string& message) const;
  Ref<ToasterElement> toaster;

 public:
  using Authored = Fields<UIAnimationScreen, &ToasterScreen::toaster>;
};

}  // namespace lumaro
