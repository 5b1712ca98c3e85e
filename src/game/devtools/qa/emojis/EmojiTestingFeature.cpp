/*
 * Connects a pair of debug dialogs to the developer console. The session binds the menu entries,
 * and a press goes through Open, which hides the console and asks the screen manager for the
 * dialog. Both screens are defined on demand on the debug layer from assets looked up by id, so
 * the types must be registered and the screens defined before an entry can show anything.
 */
#include "game/devtools/qa/emojis/EmojiTestingFeature.h"

#include "game/config/Config.h"
#include "game/devtools/console/MenuEntries.h"
#include "game/devtools/qa/emojis/DebugEmojiElement.h"
#include "game/devtools/qa/emojis/EmojiDebuDialog.h"
#include "game/devtools/qa/emojis/StreamableSkeletonTestDialog.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/assets.h"

namespace lumaro {

namespace {

class EmojiTestingEntry final : public MenuEntries {
  void OnInjected() override {
    AddMenu("QA/Emojis", {this, &EmojiTestingEntry::Open<StreamableSkeletonTestDialog>});
    AddMenu("QA/All emojis", {this, &EmojiTestingEntry::Open<EmojiDebuDialog>});
  }
  template <class Dialog> void Open() {
    HideConsole();
    // Drops the press while some screen is still loading or when this dialog already exists, so
    // repeated presses don't stack copies of it. The console stays hidden either way.
    if (!screenManager->HasScreensCurrentlyLoading() && FindComponents<Dialog>().empty())
      screenManager->RequestDialog<Dialog>();
  }

  Inject<ScreenManager> screenManager;
};

}  // namespace

void EmojiTestingFeature::BindSession(DiContainer& session) { session.Bind<EmojiTestingEntry>(); }

void EmojiTestingFeature::RegisterTypes() {
  RegisterComponents<StreamableSkeletonTestDialog, EmojiDebuDialog, DebugEmojiElement>();
}

void EmojiTestingFeature::DefineSessionScreens(ContextScreens& screens) {
  auto asset = [](const char* id) { return Config::AssetConfig().GetAssetById(id); };
  screens.DefineOnDemand<StreamableSkeletonTestDialog>(
      ScreenLayer::Debug, 0, asset("devtools/StreamableSkeletonTestDialog"), ScreenPersistenceType::NeverPersist);
  screens.DefineOnDemand<EmojiDebuDialog>(
      ScreenLayer::Debug, 0, asset("devtools/EmojiDebuDialog"), ScreenPersistenceType::NeverPersist);
}

}  // namespace lumaro
