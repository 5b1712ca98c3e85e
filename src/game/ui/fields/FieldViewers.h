#pragma once
#include "game/ui/fields/FieldViewer.h"

namespace lumaro {

// A text with fields in it: "[Score] of [Best]". One that has no value stays as it is written.
class FieldLabel final : public FieldViewer {
 public:
  bool Localised() const;  // false: it has words of its own that no translation replaces
  void OnDebugOverrideChanged() { SetDirty(); }

 private:
  void Refresh() override;
  std::string format, formatTranslation;  // the text, or the id of its translation

 public:
  using Authored = Fields<FieldViewer, &FieldLabel::format, &FieldLabel::formatTranslation>;
};

class FieldGraphicColor final : public FieldViewer {
  void Refresh() override;
  FieldKey colorField;  // white without one

 public:
  using Authored = Fields<FieldViewer, &FieldGraphicColor::colorField>;
};

class FieldImageFill final : public FieldViewer {
  void Refresh() override;
  FieldKey valueField, maxValueField;  // without a greatest value: 1
  bool reverse = false;

 public:
  using Authored =
      Fields<FieldViewer, &FieldImageFill::valueField, &FieldImageFill::maxValueField, &FieldImageFill::reverse>;
};

// On an image or a sprite renderer, which is off without one.
class FieldImageSprite final : public FieldViewer {
  void Refresh() override;
  FieldKey spriteField;

 public:
  using Authored = Fields<FieldViewer, &FieldImageSprite::spriteField>;
};

class FieldRawImage final : public FieldViewer {
  void Refresh() override;
  FieldKey spriteField;
  bool useSpriteUVs = false;  // only its part of the texture

 public:
  using Authored = Fields<FieldViewer, &FieldRawImage::spriteField, &FieldRawImage::useSpriteUVs>;
};

// On a button of the game's, or any control of the engine's.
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
  FieldKey valueField, maxField;  // what has no name stays as it is

 public:
  using Authored = Fields<FieldViewer, &FieldSlider::valueField, &FieldSlider::maxField>;
};

// Each state follows the field of its name.
class FieldMultiToggle final : public FieldViewer {
  void Refresh() override;
  std::vector<FieldKey> toggleFields;

 public:
  using Authored = Fields<FieldViewer, &FieldMultiToggle::toggleFields>;
};

}  // namespace lumaro
