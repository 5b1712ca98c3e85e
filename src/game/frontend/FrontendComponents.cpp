/*
 * Registers the component types of the menus, some directly and the others through the functions
 * of their own areas. One call covers them all, and it keeps no state here.
 */
#include "game/frontend/FrontendComponents.h"

#include "game/frontend/mainmenu/FrontendBackgroundScreen.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/mainmenu/MainMenuNavButton.h"
#include "game/frontend/mainmenu/MenuTabButton.h"
#include "game/frontend/options/LanguageSelectDialog.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/options/SettingsDialog.h"
#include "game/frontend/options/SupportDialog.h"
#include "game/frontend/playsong/BindHome.h"
#include "game/frontend/playsong/PlaySongScreen.h"
#include "game/frontend/playsong/SongBestScoreElement.h"
#include "game/frontend/songcollection/BindSongCollection.h"
#include "game/frontend/songinfo/SongInfoComponents.h"
#include "game/frontend/tutorials/BindTutorials.h"

namespace lumaro {

void RegisterFrontendComponents() {
  RegisterTutorialComponents();
  RegisterComponents<FrontendBackgroundScreen, MainMenu, MenuTabButton, MainMenuNavButton>();
  RegisterSongInfoComponents();
  RegisterComponents<PlaySongScreen, SongBestScoreElement>();
  RegisterHomeComponents();
  RegisterSongCollectionComponents();
  // Registering a type does not give it a place on the screen. These dialogs also have a Define
  // with a layer and an index in FrontendContextScreens.
  RegisterComponents<OptionsDialog, SettingsDialog, SupportDialog, LanguageSelectDialog>();
}

}  // namespace lumaro
