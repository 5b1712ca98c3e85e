#include "game/componentlibrary/fields/FieldViewers.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "game/componentlibrary/fields/FieldLabelDebugHandler.h"
#include "game/config/values/Colours.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

template <class T>
static T ValueOr(const FieldValue& value, T otherwise) {
  return value.Get<T>() ? *value.Get<T>() : otherwise;
}

// Returns true only for whole numbers and values stored as such.
static bool FlagOf(const FieldValue& value) {
  if (const Color* color = value.Get<Color>()) return ColourUtils::ToUint(*color) != 0;
  return ValueOr(value, false) || ValueOr(value, 0) != 0;
}

bool FieldLabel::Localised() const {
  const bool translated = !formatTranslation.empty() && Lang::IsReady() && Lang::HasTran(formatTranslation);
  return translated || !FieldLabelDebugHandler::ContainsLocalisableText(format);
}

void FieldLabel::Refresh() {
  SwayText* shownOn = label ? label.get() : GetComponent<SwayText>();
  const std::string text =
      formatTranslation.empty() ? format
      : Lang::IsReady()         ? Lang::Tran(formatTranslation)
                                : formatTranslation;
  if (!shownOn || text.empty()) return;
  CharReplacer replacer;
  std::vector<FieldKey> keys;
  for (std::size_t open = text.find('['), close; (close = text.find(']', open)) != std::string::npos;
       open = text.find('[', close))
    keys.push_back(text.substr(open + 1, close - open - 1));
  for (const FieldKey& key : keys)
    if (const FieldValue value = GetFieldValue(key); !value.IsNull()) replacer.Bind(key, value.ToString());
  CharArray& written = Lang::CleanCharArray();
  replacer.WriteReplacedTo(written, text);
  shownOn->SetLoc(written);
}

void FieldGraphicColor::Refresh() {
  if (auto* graphic = GetComponent<Graphic>()) graphic->SetTint(ValueOr(GetFieldValue(colorField), Color()));
}

void FieldImageFill::Refresh() {
  const float most = maxValueField.empty() ? 1 : GetFieldValue(maxValueField).ToFloat();
  const float share = GetFieldValue(valueField).ToFloat() / (most > 0 ? most : 1);
  if (auto* image = GetComponent<Image>()) image->SetFillAmount(reverse ? 1 - share : share);
}

template <class T>
static void ShowSprite(T* target, const FieldValue& value) {
  if (!target) return;
  const Ref<Sprite> sprite = ValueOr<Ref<Sprite>>(value, nullptr);
  target->SetPicture(sprite);
  target->SetEnabled(static_cast<bool>(sprite));
}

void FieldImageSprite::Refresh() { ShowSprite(GetComponent<Image>(), GetFieldValue(spriteField)); }

void FieldSpriteRenderer::Refresh() { ShowSprite(GetComponent<SpriteRenderer>(), GetFieldValue(spriteField)); }

void FieldRawImage::Refresh() {
  const Ref<Sprite> sprite = ValueOr<Ref<Sprite>>(GetFieldValue(spriteField), nullptr);
  auto* image = GetComponent<RawImage>();
  if (!image) return;
  image->SetPicture(sprite ? sprite->picture : nullptr);
  if (sprite && useSpriteUVs) image->SetUvRect(sprite->OuterUv());
}

void FieldInteractable::Refresh() {
  const bool on = FlagOf(GetFieldValue(valueField)) != invertValue;
  if (auto* button = GetComponent<UIButton>()) button->SetInteractable(on);
  if (auto* control = GetComponent<Selectable>()) control->SetInteractable(on);
}

void FieldToggle::Refresh() {
  if (auto* toggle = GetComponent<Toggle>()) toggle->SetIsOn(FlagOf(GetFieldValue(valueField)) != invertValue);
}

void FieldSlider::Refresh() {
  auto* slider = GetComponent<Slider>();
  if (!slider) return;
  if (!maxField.empty()) slider->SetRange(slider->MinValue(), GetFieldValue(maxField).ToFloat());
  if (!valueField.empty()) slider->SetValue(GetFieldValue(valueField).ToFloat());
}

void FieldMultiToggle::Refresh() {
  auto* states = GetComponent<FlowMultiToggle>();
  if (!states) return;
  for (const FieldKey& key : toggleFields) states->SetStateActive(std::string_view(key), GetFieldValue(key).ToBool());
  states->Setup();
}

}  // namespace lumaro
