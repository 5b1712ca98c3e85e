#pragma once
#include "core/logging/LogEntryReference.h"
#include "game/devtools/console/LogFilter.h"
#include "game/devtools/console/OVCStyle.h"

namespace lumaro {

// The log area of the console's immediate-mode view.
// At the end of the log it follows the newest line and stores only one screen of lines. When the user scrolls away, it
// stores all lines that pass the filter, and new lines do not move the visible ones. Only visible lines are drawn.
class OVConsoleLogScroll {
 public:
  void Opened();  // call this when the console was shown
  void Follow();  // returns to the newest line
  void ClearCache() { cachedLogs.reset(); }

  // Call these functions once in each frame, in this order.
  void UpdateAutoScroll(const OVConsoleLogger& logger);
  void UpdateInput(float topBarHeight);
  // Returns the clicked line.
  LogEntryReference DrawLogScroll(const LogFilter& filter, const OVCStyle& style, Vec2 screen);

 private:
  struct CachedLog {
    LogEntryReference log;
    LogLevel level;
    std::string text;
    float height;  // pixels, including the gap below the line
  };
  void CacheBottomOfLogs(const LogFilter& filter, const OVCStyle& style, Vec2 screen);
  void CacheAllOfLogs(const LogFilter& filter, const OVCStyle& style, Vec2 screen);
  void CacheNewest(int count, const LogFilter& filter, const OVCStyle& style, Vec2 screen);
  float ContentHeight() const;
  void EnsureScrollPosition();
  LogEntryReference PrintCachedLogs(const OVCStyle& style, Vec2 screen);
  bool DrawScrollToBottom(Vec2 screen);

  std::optional<std::vector<CachedLog>> cachedLogs;  // newest first; nullopt: the lines must be collected again
  Vec2 cachedFor;                                    // size of the screen for which cachedLogs was created
  bool cachedWithChannels = false;
  int stateHash = 0;  // the logger's state when the lines were collected
  bool autoScrolling = true;
  Vec2 scrollPosition;

  Vec2 touchPosition;
  float scrollVelocity = 0;   // pixels per frame
  bool scrolling = false;     // the user is dragging
  bool scrolled = false;      // the pointer has moved, so this press is not a click
  bool pressIsOlder = false;  // the pointer was pressed before the console was shown
};

}  // namespace lumaro
