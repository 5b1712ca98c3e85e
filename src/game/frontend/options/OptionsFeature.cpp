#include "game/frontend/options/OptionsFeature.h"

#include "game/frontend/options/AccuracySettingsDialogElements.h"
#include "game/frontend/options/AskForAppReviewDialog.h"
#include "game/frontend/options/ChangeMusicPreferenceDialog.h"
#include "game/frontend/options/LanguageSelectDialog.h"
#include "game/frontend/options/MusicPreferenceSettingsDialogElement.h"
#include "game/frontend/options/NativeFontFindingDialog.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/options/PushNotificationPermissionDialog.h"
#include "game/frontend/options/SettingsDialog.h"
#include "game/frontend/options/SettingsDialogElement.h"
#include "game/frontend/options/SettingsMenuButtonElement.h"
#include "game/frontend/options/SupportDialog.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void OptionsFeature::RegisterTypes() {
  RegisterComponents<MusicPreferenceSettingsDialogElement, ChangeMusicPreferenceDialog>();
  RegisterComponents<SettingsMenuButtonElement, OptionsDialog, SettingsDialog, SupportDialog, LanguageSelectDialog>();
  RegisterComponents<SettingsDialogElement, AccuracyModeSettingsDialogElement, AccuracyTextSettingsDialogElement>();
  RegisterComponents<NativeFontFindingDialog, OSFontButton, PushNotificationPermissionDialog, AskForAppReviewDialog>();
}

void OptionsFeature::DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<NativeFontFindingDialog>(
      ScreenLayer::Dialog, 17, assets.NativeFontFinderDialog(), ScreenPersistenceType::NeverPersist);
}

void OptionsFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  using enum ScreenPersistenceType;
  screens.DefineOnDemand<OptionsDialog>(ScreenLayer::Dialog, 9, assets.OptionsDialog());
  screens.DefineOnDemand<SettingsDialog>(ScreenLayer::Dialog, 10, assets.SettingsDialog());
  screens.DefineOnDemand<SupportDialog>(ScreenLayer::Dialog, 10, assets.SupportDialog(), DestroyWhenContextDisabled);
  screens.DefineOnDemand<LanguageSelectDialog>(ScreenLayer::Dialog, 31, assets.LanguageSelectDialog());
  screens.DefineOnDemand<ChangeMusicPreferenceDialog>(
      ScreenLayer::Dialog, 28, assets.ChangeMusicPreferencesDialog(), DestroyWhenContextDisabled);
}

}  // namespace lumaro
