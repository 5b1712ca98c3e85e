#pragma once
#include <array>

#include "core/logging/LogEntry.h"
#include "engine/ui/Gui.h"

namespace lumaro {

// Fonts and colours of the console's immediate-mode view and of its plug-ins. The canvas view uses the same colours for
// log levels.
class OVCStyle {
 public:
  static constexpr int MENU_FONT_SIZE = 14, LOG_FONT_SIZE = 12;  // pixels at scale 1
  static constexpr Color DEBUG_COLOR{0.62f, 0.82f, 0.62f, 1};
  static constexpr Color INFO_COLOR{1, 0.87f, 0.87f, 1};
  static constexpr Color LOG_COLOR{0.94f, 1, 0.78f, 1};
  static constexpr Color WARN_COLOR{1, 0.47f, 0.47f, 1};
  static constexpr Color ERROR_COLOR{1, 0.133f, 0.133f, 1};
  static Color ColorOf(LogLevel level);

  OVCStyle();  // uses the font of OVConsoleConfig
  explicit OVCStyle(const Ref<Font>& font) { Init(font); }
  void Init(const Ref<Font>& font);
  void SetFont(const Ref<Font>& font);
  void SetScale(float scale);

  const GuiStyle& BoxStyle() const { return boxStyle; }
  const GuiStyle& MenuStyle() const { return menuStyle; }
  const GuiStyle& SearchStyle() const { return searchStyle; }
  const GuiStyle& GetStyleForLogLevel(LogLevel level) const { return levelToStyle.at(static_cast<std::size_t>(level)); }
  float GetLogLineHeight() const { return GetStyleForLogLevel(LogLevel::Debug).LineHeight(); }
  static GuiStyle MakeLogStyle(const Ref<Font>& font, Color textColor);

 private:
  GuiStyle boxStyle, menuStyle, searchStyle;
  std::array<GuiStyle, 5> levelToStyle;
};

}  // namespace lumaro
