#include "game/ui/motion/custom/NumberCustomActions.h"

#include "game/text/SwayLang.h"

namespace lumaro {

static int ToWhole(float number) { return TruncToInt(std::nearbyint(number)); }

void NumberCustomAction::Show(float number) {
  value = number;
  if (Changed) Changed(number);
  if (text) ShowNumber(ToWhole(number));
}

void InterpolateNumberCustomAction::SetupReplacer() {
  if (text)
    replace = !Lang::IsReady() || !Lang::HasTran(text->LocalisedKey()) || Lang::Tran(text->LocalisedKey()).empty();
}

void InterpolateNumberCustomAction::PrepareState() {
  SetupReplacer();  // the language may have changed
  NumberCustomAction::PrepareState();
}

void InterpolateNumberCustomAction::ShowNumber(int number) {
  if (replace) text->SetLoc(number);
  else text->SetLoc(SwayLang::GetTranslator(text->LocalisedKey()).Bind("value", number));
}

void ImageFillCustomAction::SetFill(float fillAmount) {
  if (image) image->SetFillAmount(fillAmount);
  OnFractionChanged.Dispatch(fillAmount);
}

}  // namespace lumaro
