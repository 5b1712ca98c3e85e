#pragma once
#include "game/componentlibrary/fields/FieldViewer.h"

namespace lumaro {

class SwayText;

// Shows a text with placeholders for fields, such as "[Score] of [Best]". A placeholder without a value stays in the
// text.
class FieldLabel final : public FieldViewer {
 public:
  bool Localised() const;  // false: the text has words that are not translated
  void OnDebugOverrideChanged() { SetDirty(); }

 private:
  void Refresh() override;
  std::string format, formatTranslation;  // the text itself, or the id of its translation
  Ref<SwayText> label;                    // null: the one on the same object

 public:
  using Authored = Fields<FieldViewer, &FieldLabel::format, &FieldLabel::formatTranslation, &FieldLabel::label>;
};

class FieldGraphicColor final : public FieldViewer {
  void Refresh() override;
  FieldKey colorField;  // without a field the colour is white

 public:
  using Authored = Fields<FieldViewer, &FieldGraphicColor::colorField>;
};

class FieldImageFill final : public FieldViewer {
  void Refresh() override;
  FieldKey valueField, maxValueField;  // without maxValueField the maximum is 1
  bool reverse = false;

 public:
  using Authored =
      Fields<FieldViewer, &FieldImageFill::valueField, &FieldImageFill::maxValueField, &FieldImageFill::reverse>;
};

// Shows a sprite on an image. Without a sprite it disables the image.
class FieldImageSprite final : public FieldViewer {
  void Refresh() override;
  FieldKey spriteField;

 public:
  using Authored = Fields<FieldViewer, &FieldImageSprite::spriteField>;
};

// The same for a SpriteRenderer.
class FieldSpriteRenderer final : public FieldViewer {
  void Refresh() override;
  FieldKey spriteField;

 public:
  using Authored = Fields<FieldViewer, &FieldSpriteRenderer::spriteField>;
};

// Without a sprite the image stays visible, as a plain rectangle.
class FieldRawImage final : public FieldViewer {
  void Refresh() override;
  FieldKey spriteField;
  bool useSpriteUVs = false;  // shows only the sprite's part of the texture

 public:
  using Authored = Fields<FieldViewer, &FieldRawImage::spriteField, &FieldRawImage::useSpriteUVs>;
};

// Enables a button of the game, or any control of the engine.
class FieldInteractable final : public FieldViewer {
  void Refresh() override;
  FieldKey valueField;
  bool invertValue = false;

 public:
  using Authored = Fields<FieldViewer, &FieldInteractable::valueField, &FieldInteractable::invertValue>;
};

class FieldToggle final : public FieldViewer {
  void Refresh() override;
  FieldKey valueField;
  bool invertValue = false;

 public:
  using Authored = Fields<FieldViewer, &FieldToggle::valueField, &FieldToggle::invertValue>;
};

class FieldSlider final : public FieldViewer {
  void Refresh() override;
  FieldKey valueField, maxField;  // a value without a field does not change

 public:
  using Authored = Fields<FieldViewer, &FieldSlider::valueField, &FieldSlider::maxField>;
};

// Each state follows the field with the same name.
class FieldMultiToggle final : public FieldViewer {
  void Refresh() override;
  std::vector<FieldKey> toggleFields;

 public:
  using Authored = Fields<FieldViewer, &FieldMultiToggle::toggleFields>;
};

}  // namespace lumaro
