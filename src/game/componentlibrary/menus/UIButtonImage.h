#pragma once
#include "engine/ui/Image.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

class UIButtonImage final : public UIButton {  // a button with a picture
 public:
  void Setup(const Ref<Sprite>& sprite) {  // null keeps the current picture
    imageSprite = sprite || !imageObject ? sprite : imageObject->Picture();
    if (imageObject) imageObject->SetPicture(imageSprite);
  }
  void OnStarted() override {
    UIButton::OnStarted();
    Setup(imageSprite);
  }

 private:
  Ref<Image> imageObject;
  Ref<Sprite> imageSprite;

 public:
  using Authored = Fields<UIButton, &UIButtonImage::imageObject, &UIButtonImage::imageSprite>;
};

}  // namespace lumaro
