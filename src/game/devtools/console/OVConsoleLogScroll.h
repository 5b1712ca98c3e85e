#pragma once
#include "core/logging/LogEntryReference.h"
#include "game/devtools/console/LogFilter.h"
#include "game/devtools/console/OVCStyle.h"

namespace lumaro {

// The log area of the console's immediate-mode view.
// At the log's end it follows the newest line, and holds only one screen of lines. Once the user scrolls away it holds
// all lines that pass the filter, and new lines do not move them. Only the lines in sight are drawn.
class OVConsoleLogScroll {
 public:
  void Opened();  // the console has been shown
  void Follow();  // back to the newest line
  void ClearCache() { cachedLogs.reset(); }

  // Once in each frame, in this order.
  void UpdateAutoScroll(const OVConsoleLogger& logger);
  void UpdateInput(float topBarHeight);
  LogEntryReference DrawLogScroll(const LogFilter& filter, const OVCStyle& style, Vec2 screen);  // the clicked line

 private:
  struct CachedLog {
    LogEntryReference log;
    LogLevel level;
    std::string text;
    float height;  // pixels, with the gap below
  };
  void CacheBottomOfLogs(const LogFilter& filter, const OVCStyle& style, Vec2 screen);
  void CacheAllOfLogs(const LogFilter& filter, const OVCStyle& style, Vec2 screen);
  void CacheNewest(int count, const LogFilter& filter, const OVCStyle& style, Vec2 screen);
  float ContentHeight() const;
  void EnsureScrollPosition();
  LogEntryReference PrintCachedLogs(const OVCStyle& style, Vec2 screen);
  bool DrawScrollToBottom(Vec2 screen);

  std::optional<std::vector<CachedLog>> cachedLogs;  // the newest first; none: choose them again
  Vec2 cachedFor;                                    // the screen's size
  bool cachedWithChannels = false;
  int stateHash = 0;  // of the logger, when the lines were chosen
  bool autoScrolling = true;
  Vec2 scrollPosition;

  Vec2 touchPosition;
  float scrollVelocity = 0;   // pixels per frame
  bool scrolling = false;     // a drag is in progress
  bool scrolled = false;      // the press is no click
  bool pressIsOlder = false;  // the pointer has been down since before the console was shown
};

}  // namespace lumaro
