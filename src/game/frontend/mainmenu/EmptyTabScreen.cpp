#include "game/frontend/mainmenu/EmptyTabScreen.h"

#include "engine/ui/Label.h"
#include "game/frontend/FrontendBackgroundScreen.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/text/Lang.h"
#include "game/ui/IBackButton.h"
#include "game/ui/ScreenManager.h"
#include "game/ui/UIButton.h"
#include "game/ui/canvas/UIDialogs.h"
#include "game/ui/theme/Icon.h"

namespace lumaro {

static Sign SignOf(MainMenuModel::Tab tab) {
  switch (tab) {
    case MainMenuModel::Tab::Events: return Sign::Flag;
    default: return Sign::Lamp;
  }
}

void EmptyTabScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  backToSongs->AddListener({this, [this] { mainScreen->Dispatch({}); }});
}

void EmptyTabScreen::Setup(MainMenuModel::Tab tab) {
  sign->SetShown(SignOf(tab));
  title->SetText(Lang::Tran(Concat("tab-", EnumName(tab))));
  text->SetText(Lang::Tran(Concat("tab-", EnumName(tab), "-empty")));
}

Task<> EmptyTabController::ShowCoroutine(MainMenuModel::Tab tab) {
  active = true;
  eventBus->Fire(SetMainMenuVisibilityEvent{true});
  setBackground->Dispatch({.Mode = MainMenuBackgroundMode::Darkened});
  screen = co_await screenManager->GetScreen<EmptyTabScreen>();
  if (!screen) co_return;
  co_await CloseAndWait(screen);  // from one such tab to the next
  if (!active) co_return;
  screen->Setup(tab);
  screen->Enter();
}

void EmptyTabController::Shutdown() {
  active = false;
  if (screen) screen->Close();
}

}  // namespace lumaro
