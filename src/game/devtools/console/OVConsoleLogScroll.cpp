/*
 * Copies the matching lines from the log's ring into cachedLogs, moves scrollPosition by dragging,
 * coasting or the wheel, and draws the part in view. In each frame outdated lines are dropped
 * first, then the pointer is turned into position and speed, and then missing lines are collected
 * and drawn. Only after drawing is it known how far the view is from the end, and this decides
 * whether autoScrolling changes. Each such change also changes how many lines must be stored, so
 * it goes along with a new collection.
 */
#include "game/devtools/console/OVConsoleLogScroll.h"

#include <ranges>

#include "engine/input/Fingers.h"
#include "engine/render/Screen.h"
#include "game/devtools/console/LogEntryExtensions.h"
#include "game/devtools/console/OVConsole.h"

namespace lumaro {

static constexpr float kEndOfLog = std::numeric_limits<float>::max();  // scrolls to the end of the log
static constexpr float kNearTheEnd = 4;                                // pixels
static constexpr float kLongestClickMove = 3;                          // pixels in one frame
// Share of the speed that is left after each frame.
static constexpr float kCoasting = 0.95f;
static constexpr Vec2 kScrollToBottomSize{110, 22};

// Adds the style's line gap below the text. With a text height of 14, a line height of 14 and a
// font size of 12, the row is 16 pixels high.
static float RowHeight(const GuiStyle& style, float textHeight) {
  return textHeight + style.LineHeight() - static_cast<float>(style.fontSize);
}

// A pointer that is already down belongs to the press that showed the console, so it must neither
// drag nor click. If the user had scrolled away, the stored lines stay and the reading position is
// kept.
void OVConsoleLogScroll::Opened() {
  scrolling = false;
  pressIsOlder = PrimaryPointer::IsDown();
  if (autoScrolling) ClearCache();
}

void OVConsoleLogScroll::Follow() {
  autoScrolling = true;
  scrolling = false;
  scrollVelocity = 0;
  ClearCache();
}

// The value lies beyond any content. The scroll view brings it back into range when drawing
// begins.
void OVConsoleLogScroll::EnsureScrollPosition() {
  if (autoScrolling) scrollPosition.y = kEndOfLog;
}

void OVConsoleLogScroll::UpdateAutoScroll(const OVConsoleLogger& logger) {
  // While the user reads older lines, the stored lines are left alone although the log goes on
  // growing.
  if (!autoScrolling || stateHash == logger.StateHash()) return;
  ClearCache();
  stateHash = logger.StateHash();
}

void OVConsoleLogScroll::UpdateInput(float topBarHeight) {
  if (PrimaryPointer::WentDown()) pressIsOlder = false;
  // A quick tap can go down and up within one frame, so WentDown counts as held too.
  const bool held = (PrimaryPointer::IsDown() || PrimaryPointer::WentDown()) && !pressIsOlder;
  const Vec2 pointer = PrimaryPointer::Position();  // measured from the bottom left
  if (!held) {
    scrolling = false;
    return;
  }
  if (!scrolling) {
    // A press on the top bar belongs to its buttons. If the pointer stays down and moves below the
    // bar, the drag begins there.
    if (pointer.y >= static_cast<float>(Screen::Height()) - topBarHeight) return;
    // While following, only one screen of lines is stored, so they are dropped and all are
    // collected at the next drawing. The position must be set to the end before autoScrolling is
    // turned off, because EnsureScrollPosition does nothing afterwards.
    if (autoScrolling) ClearCache();
    EnsureScrollPosition();
    autoScrolling = false;
    scrolling = true;
    scrolled = false;
    touchPosition = pointer;
  }
  const float delta = pointer.y - touchPosition.y;
  // The movement is compared per frame, so a finger that trembles by up to 3 pixels still clicks.
  if (std::abs(delta) > kLongestClickMove) scrolled = true;
  scrollVelocity = delta;
  scrollPosition.y += delta;
  touchPosition = pointer;
}

// ---- Choosing lines

void OVConsoleLogScroll::CacheBottomOfLogs(const LogFilter& filter, const OVCStyle& style, Vec2 screen) {
  // Wrapped lines only make the rows higher, so this count fills the screen: 600 pixels with lines
  // of 16 give 37.5, rounded up to 38.
  CacheNewest(static_cast<int>(std::ceil(screen.y / style.GetLogLineHeight())), filter, style, screen);
}

void OVConsoleLogScroll::CacheAllOfLogs(const LogFilter& filter, const OVCStyle& style, Vec2 screen) {
  CacheNewest(std::numeric_limits<int>::max(), filter, style, screen);
}

void OVConsoleLogScroll::CacheNewest(int count, const LogFilter& filter, const OVCStyle& style, Vec2 screen) {
  // With exactly one channel chosen, its name in front of each line would tell nothing new.
  const bool includeChannel = *OVConsole::ShowChannel && filter.viewingChannels.size() != 1;
  const std::shared_ptr<LogRing> ring = Logger::Ring();
  cachedLogs.emplace();
  cachedFor = screen;
  cachedWithChannels = *OVConsole::ShowChannel;
  // Goes from the newest line backwards until there are enough lines or the ring has no line with
  // this index. Lines that the filter rejects do not count.
  for (int index = ring->GetLatestIndex(); std::ssize(*cachedLogs) < count; --index) {
    const std::optional<LogEntry> entry = ring->FindLogLine(index);
    if (!entry) return;
    if (!filter.ShouldShow(*entry)) continue;
    const GuiStyle& lineStyle = style.GetStyleForLogLevel(entry->level);
    std::string text = LogEntryExtensions::GetOVConsoleMessage(*entry, includeChannel);
    const float height = RowHeight(lineStyle, lineStyle.HeightOf(text, screen.x));
    cachedLogs->push_back({{index}, entry->level, std::move(text), height});
  }
}

float OVConsoleLogScroll::ContentHeight() const {
  float height = 0;
  for (const CachedLog& line : *cachedLogs) height += line.height;
  return height;
}

// ---- Drawing

LogEntryReference OVConsoleLogScroll::DrawLogScroll(const LogFilter& filter, const OVCStyle& style, Vec2 screen) {
  if (!scrolling) {
    // After a release the speed fades: 20 pixels per frame go on with 19, then 18.05, and about
    // 380 in total.
    scrollVelocity *= kCoasting;
    scrollPosition.y += scrollVelocity;
  }
  // Heights depend on the width and texts on the channel names, so a change of either makes the
  // stored lines useless.
  if (!cachedLogs || cachedFor != screen || cachedWithChannels != *OVConsole::ShowChannel) {
    if (autoScrolling) CacheBottomOfLogs(filter, style, screen);
    else CacheAllOfLogs(filter, style, screen);
  }
  EnsureScrollPosition();
  const float contentHeight = ContentHeight();
  Gui::BeginScrollView(scrollPosition, {.maxWidth = screen.x}, contentHeight);
  const LogEntryReference clicked = PrintCachedLogs(style, screen);
  Gui::EndScrollView();
  const Rect view = Gui::LastRect();

  const float fromTheEnd = contentHeight - view.height - scrollPosition.y;
  const bool atTheEnd = fromTheEnd < kNearTheEnd;
  // A drag starts exactly at the end. Without the check for scrolling, the view would follow again
  // at once and the drag could never leave.
  if (!scrolling && atTheEnd && !autoScrolling) Follow();
  if (!atTheEnd && autoScrolling) {  // the user has turned the mouse wheel
    autoScrolling = false;
    CacheAllOfLogs(filter, style, screen);
    // Keeps the distance from the end, since the content has grown at its top. With a view of 576
    // and a distance of 32, a new content height of 3200 gives position 2592.
    scrollPosition.y = ContentHeight() - view.height - fromTheEnd;
  }
  if (!autoScrolling && DrawScrollToBottom(screen)) {
    Follow();
    return {};
  }
  // A line that is partly scrolled out of the view still has its full rectangle, so clicks outside
  // the view are discarded.
  return view.Contains(Gui::Pointer()) ? clicked : LogEntryReference();
}

// Draws the visible lines. Lines that were removed from the log leave a gap, so that the lines below them do not move
// while the user reads them.
LogEntryReference OVConsoleLogScroll::PrintCachedLogs(const OVCStyle& style, Vec2 screen) {
  const int earliest = Logger::Ring()->GetEarliestIndex();
  const bool isClick = Gui::Is(GuiEvent::PointerUp) && !scrolled && !pressIsOlder;
  LogEntryReference clicked;
  float top = 0;
  float skipped = 0;
  for (CachedLog& line : std::views::reverse(*cachedLogs)) {
    if (top > scrollPosition.y + screen.y) break;
    // Lines out of view are not drawn. Their heights are summed up and become one space before the
    // next drawn line.
    if (top + line.height < scrollPosition.y || line.log.LogIndex < earliest) {
      skipped += line.height;
    } else {
      const GuiStyle& lineStyle = style.GetStyleForLogLevel(line.level);
      Gui::Space(std::exchange(skipped, 0));
      Gui::Label(line.text, lineStyle, {.maxWidth = screen.x});
      const Rect drawn = Gui::LastRect();
      // Measured again, because the font may not have been loaded before.
      line.height = RowHeight(lineStyle, drawn.height);
      // The row counts over the full width, so a click to the right of a short text selects it
      // too.
      if (isClick && Rect{drawn.x, drawn.y, screen.x, line.height}.Contains(Gui::Pointer())) clicked = line.log;
    }
    top += line.height;
  }
  return clicked;
}

bool OVConsoleLogScroll::DrawScrollToBottom(Vec2 screen) {
  const Vec2 size = kScrollToBottomSize;
  const Rect autoscrolltogglerect{screen.x - size.x, screen.y - size.y, size.x, size.y};
  Gui::BeginArea(autoscrolltogglerect);
  const GuiRoom room{.minWidth = size.x, .maxWidth = size.x, .height = size.y};
  const bool pressed = Gui::Button("Scroll to bottom", Gui::DefaultSkin().button, room);
  Gui::EndArea();
  return pressed;
}

}  // namespace lumaro
