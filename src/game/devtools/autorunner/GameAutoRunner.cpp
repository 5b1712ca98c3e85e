#include "game/devtools/autorunner/GameAutoRunner.h"

#include "engine/scene/ByName.h"
#include "engine/ui/Button.h"
#include "game/app/contexts/DiSceneContext.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/robot/careless/Surroundings.h"
#include "game/startup/scenes/ContextHolder.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void GameAutoRunner::Start() {
  Stop();
  running = true;
  runCoroutine = tasks->StartCoroutine(RunToEnd());
}

void GameAutoRunner::Stop() {
  if (!std::exchange(running, false)) return;
  tasks->StopCoroutine(runCoroutine);
  // The person who stops the run plays the rest of the song.
  if (Surroundings::Song())
    ResolveFromRhythmGameContext<GameInteractionData>()->OverrideInteractionGradingType(
        GameInteractionData::InteractionGradingType::Normal);
}

Task<> GameAutoRunner::RunToEnd() {
  std::string failure;
  try {
    co_await Run();
  } catch (const std::exception& error) {
    failure = error.what();
    Logger::WarnCh(kRunnerChannel, "The run has failed:", failure);
  }
  Stop();
  Ended.Dispatch(failure);
}

DiContainer* GameAutoRunner::FrontendContainer() {
  auto* contexts = SessionContext::Exists() ? Resolve<ContextHolder>() : nullptr;
  return contexts && contexts->FrontendContext() ? contexts->FrontendContext()->Container() : nullptr;
}

DiContainer* GameAutoRunner::RhythmGameContainer() {
  return Surroundings::Song() ? (*DiSceneContext::Current)->Container() : nullptr;
}

Task<> GameAutoRunner::PressButtonsUntilScreenClosed(Ref<UIScreen> screen, std::vector<std::string> buttonNames) {
  const std::string name = screen ? ShortName(screen->ClassType().key) : "";
  float waited = 0;
  auto hasTime = [&] {
    waited += FrameClock::Current().DeltaTime();
    if (waited > kPatience) throw Error(Concat(name, " does not close"));
    return true;
  };
  while (screen && screen->State() == ScreenState::Inactive && hasTime()) co_await NextFrame();
  while (screen && screen->State() != ScreenState::Inactive && hasTime()) {
    if (!Resolve<InteractionLocker>()->Locked()) PressButtons(*screen, buttonNames);
    co_await NextFrame();
  }
}

bool GameAutoRunner::PressButtons(UIScreen& screen, const std::vector<std::string>& buttonNames) {
  bool hasPressed = false;
  auto press = [&](auto* type, auto method) {
    using ButtonType = std::remove_pointer_t<decltype(type)>;
    std::vector<Ref<ButtonType>> buttons;  // pressing one button may destroy the others
    for (ButtonType* button : screen.Owner()->GetComponentsInChildren<ButtonType>())
      if (buttonNames.empty() || std::ranges::find(buttonNames, button->Name()) != buttonNames.end())
        buttons.emplace_back(button);
    for (const Ref<ButtonType>& button : buttons) {
      if (!button || !button->ActiveInHierarchy()) continue;
      (button.get()->*method)();
      hasPressed = true;
    }
  };
  press(static_cast<UIButton*>(nullptr), &UIButton::OnTapped);
  press(static_cast<Button*>(nullptr), &Button::Press);
  return hasPressed;
}

void GameAutoRunner::PressFieldButton(UIScreen& screen, std::string_view fieldName) {
  auto* button = FieldByName<Ref<UIButton>>(screen, fieldName);
  if (!button || !*button) throw Error(Concat(ShortName(screen.ClassType().key), " has no button ", fieldName));
  (*button)->OnTapped();
}

}  // namespace lumaro
