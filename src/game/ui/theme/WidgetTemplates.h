#pragma once

namespace lumaro {

// The widgets as templates, without the "widgets/" of their names.
const std::vector<std::pair<std::string, std::string>>& WidgetTemplates();
// whole screens to put them in; part of the above
const std::vector<std::pair<std::string, std::string>>& PageTemplates();

// Two children of a page or dialog, with which all of it appears and goes:  "enterAnimation": "@ComeIn",
// "closeAnimation": "@GoOut"
std::string ComeAndGo();

}  // namespace lumaro
