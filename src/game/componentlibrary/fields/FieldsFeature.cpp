/*
 * Makes the field components available to the app: one method binds the factory of the app-wide
 * providers, which viewers use to share them, and the other registers the viewers, the modifiers
 * and BasicValueFieldProvider so that authored objects can name them by type.
 */
#include "game/componentlibrary/fields/FieldsFeature.h"

#include "game/componentlibrary/fields/FieldModifiers.h"
#include "game/componentlibrary/fields/FieldViewers.h"

namespace lumaro {

void FieldsFeature::BindApp(DiContainer& app) { app.Bind<InjectedFieldProviderFactory>(); }

void FieldsFeature::RegisterTypes() {
  RegisterComponents<BasicValueFieldProvider, FieldLabel, FieldGraphicColor, FieldImageFill, FieldImageSprite,
                     FieldSpriteRenderer, FieldRawImage>();
  RegisterComponents<FieldInteractable, FieldToggle, FieldSlider, FieldMultiToggle>();
  RegisterComponents<FieldModifierCountdown, FieldModifierTimeSpan, FieldModifierRoundNumber,
                     FieldModifierMultiplyColor>();
  RegisterComponents<FieldModifierDateTimeFormatter, FieldModifierProgress, FieldModifierTweenChanges>();
}

}  // namespace lumaro
