/*
 * Keeps a reference to one error and draws it with two buttons until its time is over or a button
 * is pressed. Raise stores the reference and the expiry, and OnGui looks the line up again in each
 * frame, so a line that is gone from the log is not drawn.
 */
#include "game/devtools/console/OVConsoleToast.h"

#include "core/text/Utf16.h"
#include "core/time/FrameClock.h"
#include "engine/render/Screen.h"
#include "game/devtools/console/LogEntryExtensions.h"
#include "game/devtools/console/OVConsole.h"

namespace lumaro {

static constexpr double kToastSeconds = 9;
static constexpr int kLongestToast = 200;  // characters
static constexpr float kToastMargin = 10;  // pixels at scale 1

void OVConsoleToast::Raise(LogEntryReference error) {
  if (toastLog) return;
  toastLog = error;
  toastExpiry = FrameClock::Current().Time() + kToastSeconds;
}

void OVConsoleToast::OnGui() {
  // Checked before the visibility, so the time also runs out while the console is open.
  if (FrameClock::Current().Time() > toastExpiry) return Dismiss();
  OVConsole& console = *GetComponent<OVConsole>();
  if (console.Visible() || console.HasExternalUI()) return;
  if (const std::optional<LogEntry> error = toastLog.Find()) ShowToast(console, *error);
}

void OVConsoleToast::ShowToast(OVConsole& console, const LogEntry& error) {
  std::string text = LogEntryExtensions::GetEngineLimitedMessage(error);
  // The length is counted in UTF-16 units. A text of 250 is cut to 200 and gets three dots.
  if (Utf16Length(text) > kLongestToast) text = Concat(Utf16Prefix(text, kLongestToast), "...");

  const OVCStyle& style = console.Style();
  const float scale = console.GetGuiScale();
  const float menuHeight = console.GetMenuHeight(scale);
  const float margin = kToastMargin * scale;
  // With a width of 1080 and scale 3 the margin is 30, which leaves 1020.
  const float innerWidth = static_cast<float>(Screen::Width()) - 2 * margin;
  const GuiStyle textStyle{
      .font = style.BoxStyle().font, .fontSize = static_cast<int>(OVConsole::baseFontSize * scale), .wraps = true};
  const float gap = textStyle.LineHeight() - static_cast<float>(textStyle.fontSize);

  Gui::BeginArea(
      {margin, margin, innerWidth, textStyle.HeightOf(text, innerWidth) + gap + menuHeight}, style.BoxStyle());
  Gui::Label(text, textStyle, {.maxWidth = innerWidth});
  const std::string buttons[] = {"SHOW", "DISMISS"};
  const int pressed = Gui::Toolbar(/*selected=*/-1, buttons, style.MenuStyle(), {.height = menuHeight});
  Gui::EndArea();
  if (pressed >= 0) Dismiss();
  if (pressed == 0) console.SetVisible(true);
}

}  // namespace lumaro
