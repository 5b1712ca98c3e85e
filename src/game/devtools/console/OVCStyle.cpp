#include "game/devtools/console/OVCStyle.h"

#include "game/devtools/console/OVConsoleConfig.h"

namespace lumaro {

Color OVCStyle::ColorOf(LogLevel level) {
  switch (level) {
    case LogLevel::Info: return INFO_COLOR;
    case LogLevel::Log: return LOG_COLOR;
    case LogLevel::Warn: return WARN_COLOR;
    case LogLevel::Error: return ERROR_COLOR;
    default: return DEBUG_COLOR;
  }
}

OVCStyle::OVCStyle() : OVCStyle(OVConsoleConfig::GetDefaultFont()) {}

void OVCStyle::Init(const Ref<Font>& font) {
  boxStyle = {.font = font, .background = {0, 0, 0, 0.8f}};
  searchStyle = Gui::DefaultSkin().textField;
  menuStyle = Gui::DefaultSkin().button;
  menuStyle.text = {0.8f, 0.6f, 0, 1};
  menuStyle.bold = true;
  for (std::size_t level = 0; level < levelToStyle.size(); ++level)
    levelToStyle[level] = MakeLogStyle(font, ColorOf(static_cast<LogLevel>(level)));
  SetFont(font);
  SetScale(1);
}

GuiStyle OVCStyle::MakeLogStyle(const Ref<Font>& font, Color textColor) {
  return {.font = font, .fontSize = LOG_FONT_SIZE, .text = textColor, .wraps = true};
}

void OVCStyle::SetFont(const Ref<Font>& font) {
  for (GuiStyle* style : {&boxStyle, &menuStyle, &searchStyle}) style->font = font;
  for (GuiStyle& style : levelToStyle) style.font = font;
}

void OVCStyle::SetScale(float scale) {
  for (GuiStyle* style : {&menuStyle, &searchStyle}) style->fontSize = static_cast<int>(scale * MENU_FONT_SIZE);
  for (GuiStyle& style : levelToStyle) style.fontSize = static_cast<int>(scale * LOG_FONT_SIZE);
}

}  // namespace lumaro
