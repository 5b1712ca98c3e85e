/*
 * Runs a menu with one page for each state, and a menu button that can show the progress of an
 * export. OnInjected makes the buttons from a template; afterwards SetMenuState is the one place
 * that changes the page, whether a menu button, a back button, the back key or Enter asks for it.
 */
#include "game/devtools/musiclibrary/MusicKitDebugScreen.h"

#include "game/devtools/musiclibrary/MusicKitUIExportSongs.h"
#include "game/devtools/musiclibrary/MusicKitUIPanels.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void MusicKitUIMainButton::Setup(const std::string& label, const Callback<>& onPress) {
  text = label;
  button->AddListener(onPress);
  ShowProgress({});
}

void MusicKitUIMainButton::ShowProgress(std::optional<float> percent) {
  std::string shown = text;
  if (percent) {
    // Rounding once to whole hundredths keeps both parts consistent: 12.5 gives 1250 and "12.50%",
    // and 7.05 gives 705, where the extra zero makes "7.05%" and not "7.5%".
    const auto hundredths = static_cast<int>(std::lround(*percent * 100));
    shown += Concat(" ", hundredths / 100, hundredths % 100 < 10 ? ".0" : ".", hundredths % 100, "%");
  }
  button->GetComponent<Face>()->SetText(shown);
}

void MusicKitDebugScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  // The template is active only while it is copied. It has the same parent as the copies, so it is
  // hidden once the last button exists.
  buttonPrefab->Owner()->SetActive(true);
  AddButton("Status", MenuStateType::Status);
  AddButton("User Library", MenuStateType::UserDetails);
  AddButton("Storefronts", MenuStateType::Storefronts);
  MusicKitUIMainButton& exportButton = AddButton("Export Songs", MenuStateType::ExportSongs);
  // The export reports to its menu button, so progress is visible from the main menu too.
  exportSongsUI->OnProgress.Add(&exportButton, &MusicKitUIMainButton::ShowProgress);
  buttonPrefab->Owner()->SetActive(false);
  CloseAtTap(*this, closeButton);
  for (const Ref<UIButton>& button : backButtons)
    button->AddListener({this, [this] { SetMenuState(MenuStateType::MainMenu); }});
}

MusicKitUIMainButton& MusicKitDebugScreen::AddButton(const char* text, MenuStateType opens) {
  MusicKitUIMainButton* button =
      engineFactory->InstantiateFromPrefab(buttonPrefab, buttonPrefab->Placement()->Parent());
  button->Setup(text, {this, [this, opens] { SetMenuState(opens); }});
  return *button;
}

void MusicKitDebugScreen::Enter(Callback<> onTransitionComplete) {
  UIAnimationScreen::Enter(std::move(onTransitionComplete));
  SetMenuState(MenuStateType::MainMenu);
}

void MusicKitDebugScreen::SetMenuState(MenuStateType state) {
  using enum MenuStateType;
  mainMenuState = state;
  // The enum's names double as the names of the toggle's states, so renaming a value also needs a
  // change in the toggle's data.
  for (MenuStateType each : {MainMenu, Status, UserDetails, Storefronts, ExportSongs})
    toggleState->SetStateActive(EnumName(each), each == state);
  toggleState->SetStateActive("BackComponents", state != MainMenu);
  // These pages fetch their content when they open. The export page is left alone, so a running
  // export keeps its text.
  if (state == Status) statusUI->Refresh();
  if (state == UserDetails) userDetailsUI->Refresh();
  if (state == Storefronts) storefrontsUI->Refresh();
}

BackKey MusicKitDebugScreen::OnBackKey() {
  if (mainMenuState == MenuStateType::MainMenu) return CloseOnBackKey();
  SetMenuState(MenuStateType::MainMenu);
  return BackKey::Stays;
}

}  // namespace lumaro
