#include "game/ui/screens/ContextScreens.h"

#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

void ContextScreens::AddScreenDefinition(ScreenDefinition definition) {
  if (definition.CreationType == ScreenCreationType::CreateWithContext &&
      definition.PersistenceType == ScreenPersistenceType::NeverPersist)
    Logger::ErrorCh(
        "UI", 2702, "Creating screen of type", FullName(definition.Type->key),
        "with creation and persistence parameters that don't match:", EnumName(definition.CreationType), "/",
        EnumName(definition.PersistenceType));
  screens.push_back(std::move(definition));
  if (!initialised) return;
  screens.back().EngineFactory = engineFactory.get();
  screenManager->AddScreen(screens.back());
}

void ContextScreens::OnInjected() {
  initialised = true;
  for (ScreenDefinition& screen : screens) {
    screen.EngineFactory = engineFactory.get();
    screenManager->AddScreen(screen);
  }
}

void ContextScreens::OnDiDestroyed() {
  for (const ScreenDefinition& screen : screens) screenManager->RemoveScreenConfig(*screen.Type);
}

void ContextScreens::InitialiseScreensAgain() {
  for (const ScreenDefinition& screen : screens) screenManager->AddScreen(screen);
  screenManager->InitialiseScreens(screens);
}

Task<> ContextScreens::CloseAndDisableAllScreens() { return screenManager->CloseAndDisableScreens(screens); }

}  // namespace lumaro
