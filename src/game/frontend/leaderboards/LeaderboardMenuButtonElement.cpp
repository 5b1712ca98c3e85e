#include "game/frontend/leaderboards/LeaderboardMenuButtonElement.h"

#include "game/frontend/navigation/MainMenuController.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/widgets/Rooster.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void LeaderboardMenuButtonElement::OnInjected() {
  button->AddListener({this, [this] {
                         runner->StartCoroutine(mainMenu->StartLeaderboardFlow());
                         ClearRooster();
                       }});
  if (FadeInAnimation)
    FadeInAnimation->Settings.OnSequenceComplete.Add({this, &LeaderboardMenuButtonElement::ClearRooster});
}

void LeaderboardMenuButtonElement::ClearRooster() { rooster->SetAlertRooster(/*enabled=*/false, /*count=*/0); }

}  // namespace lumaro
