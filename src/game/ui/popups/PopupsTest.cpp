#include "engine/assets/Resources.h"
#include "engine/ui/CanvasGroup.h"
#include "game/componentlibrary/widgets/TutorialBlackoutBackground.h"
#include "game/othergames/ScreenBinders.h"
#include "game/robot/GameForTests.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/popups/WarningPopup.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

using Popups = GameTest;

TEST_F(Popups, KeepTheirWordsWhileTheyLoad) {
  SwayLangTranslator& title = SwayLang::GetTranslator("error-code").Bind("errorCode", "4711");
  ShowPopupWithButtonsEvent request;
  request.TitleLoc = &title;
  Ask<Signal<ShowPopupWithButtonsEvent>>().Dispatch(request);
  title.Setup("social-continue");  // the same translator is used for another text
  Wait(1);
  ASSERT_TRUE(Shown<PopupScreen>());
  EXPECT_NE(Read(*Shown<PopupScreen>()->Owner()).find("4711"), std::string::npos);
}

TEST_F(Popups, TheCallerGetsOneAnswerHoweverAQuestionCloses) {
  std::string answers;
  const auto ask = [&] {
    const auto answer = [&](const char* text) {
      return Callback<>(&Ask<EventBus>(), [&answers, text] { answers += text; });
    };
    ShowPopupWithButtonsEvent question;
    question.Description = "Go on?";
    question.ButtonA = {.Text = "No", .Action = answer("no "), .ActionAfterClose = true};
    question.ButtonB = {.Text = "Yes", .Action = answer("yes ")};
    question.DisableBackButton = true;
    Ask<Signal<ShowPopupWithButtonsEvent>>().Dispatch(question);
    Wait(1);
  };
  ask();
  Tap("Buttons/B");
  EXPECT_EQ(answers, "yes ");
  ask();
  Shown<PopupScreen>()->Close();
  Wait(1);
  EXPECT_EQ(answers, "yes no ") << "the game has closed it";
}

TEST_F(Popups, ALaterWarningTakesThePlaceOfTheFirst) {
  for (const char* text : {"First", "Second"}) {
    WarningPopup::Warn(Ask<ScreenManager>(), text);
    Wait(1);
  }
  EXPECT_EQ(Read(*Shown<WarningPopup>()->Owner()), "Second");
}

TEST_F(Popups, ABlackoutCanBeBoundAsAScreenAndFadesInAndOut) {
  DiContainer own(&Ask<DiContainer>());
  DiUtils::InstantiateAndBindUITopScreen(own, Resources::Load<TutorialBlackoutBackground>("Managed/tutorial/Blackout"));
  own.Initialize();
  const Ref<TutorialBlackoutBackground> blackout = own.Resolve<TutorialBlackoutBackground>();
  for (int time = 0; time < 2; ++time) {
    blackout->Enter();
    Wait(0.5f);
    EXPECT_EQ(blackout->GetComponentInChildren<CanvasGroup>()->Alpha(), 1);
    EXPECT_NE(Finger::WhatHinders(*FindAll("Page/Play")[0]), "");
    blackout->Close();
    Wait(0.5f);
    EXPECT_EQ(Finger::WhatHinders(*FindAll("Page/Play")[0]), "");
  }
}

}  // namespace lumaro
