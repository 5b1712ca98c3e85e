/*
 * Adds helpers for the QA overlay to a game test. The base class supplies the console, taps, waits
 * and searches, so the same helpers serve offline and online games. A test opens a tab first,
 * because Choice and Choose look for dropdowns just in the panel that is shown. PanelRows names
 * its buttons after their texts and its fields after their hints, and Tap and Type find them by
 * these names.
 */
#pragma once
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "game/devtools/qa/overlay/QAOverlayDialog.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/robot/GameForTests.h"

namespace lumaro {

// Functions to open the overlay's tabs, fill in its fields and press its buttons.
//   OpenTab("Campaign");   Choose(0, "harbour");   Tap("Unlock the song");
template <class Base>
class QAOverlayTestOf : public Base {
 protected:
  void OpenTab(std::string_view name) {
    Base::PressEntry("QA/Overlay");
    Base::Tap(Concat("Page/Tabs/", name), 0.3f);
  }
  void CloseOverlay() { Base::PressBack(); }

  static SceneObject& Panel() {
    for (Transform* panel : Base::FindAll("Panels/View/Rows").at(0)->Transform()->Children())
      if (panel->Owner()->ActiveSelf()) return *panel->Owner();
    throw Error("No panel is shown");
  }
  static Dropdown& Choice(std::size_t index) { return *Panel().template GetComponentsInChildren<Dropdown>().at(index); }
  static void Choose(std::size_t choice, std::string_view option) {
    const std::vector<std::string>& options = Choice(choice).options;
    // Needs the exact text of an option, unlike ChooseFirstMatch.
    const auto found = std::ranges::find(options, option);
    // A failure ends just this function, and the calling test goes on.
    ASSERT_NE(found, options.end()) << option;
    Choice(choice).SetValue(static_cast<int>(found - options.begin()));
  }
  static void Type(std::string_view field, std::string_view text) {
    Base::FindAll(field).at(0)->template GetComponent<InputField>()->SetText(text);
  }

  void ScrollToTheEnd() {
    Base::FindAll("Page/Panels").at(0)->template GetComponent<ScrollView>()->SetNormalizedPosition({0, 0});
    Base::Wait(0.1f);
  }

  // Taps a button that restarts the game, and waits for the home screen.
  void TapAndRestart(std::string_view button) {
    // The reference turns null when the old session is destroyed. Without that condition the old
    // session's home screen could end the wait at once.
    const Ref<SessionContext> old = *SessionContext::Current;
    Base::Tap(button);
    ASSERT_TRUE(Base::Until([&] { return !old && this->template Shown<PlaySongScreen>(); }));
    Base::Wait(2);
  }
};

using QAOverlayTest = QAOverlayTestOf<GameTest>;

}  // namespace lumaro
