#include "game/devtools/qa/emojis/EmojiTestingFeature.h"

#include "game/config/Config.h"
#include "game/devtools/console/MenuEntries.h"
#include "game/devtools/qa/emojis/StreamableSkeletonTestDialog.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/assets.h"

namespace lumaro {

namespace {

class EmojiTestingEntry final : public MenuEntries {
  void OnInjected() override { AddMenu("QA/Emojis", {this, &EmojiTestingEntry::Open}); }
  void Open() {
    HideConsole();
    if (!screenManager->HasScreensCurrentlyLoading() && FindComponents<StreamableSkeletonTestDialog>().empty())
      screenManager->RequestDialog<StreamableSkeletonTestDialog>();
  }

  Inject<ScreenManager> screenManager;
};

}  // namespace

void EmojiTestingFeature::BindSession(DiContainer& session) { session.Bind<EmojiTestingEntry>(); }

void EmojiTestingFeature::RegisterTypes() { RegisterComponents<StreamableSkeletonTestDialog>(); }

void EmojiTestingFeature::DefineSessionScreens(ContextScreens& screens) {
  screens.Define<StreamableSkeletonTestDialog>(
      {.Asset = Config::AssetConfig().GetAssetById("devtools/StreamableSkeletonTestDialog"),
       .Layer = ScreenLayer::Debug,
       .CreationType = ScreenCreationType::CreateOnDemand,
       .PersistenceType = ScreenPersistenceType::NeverPersist});
}

}  // namespace lumaro
