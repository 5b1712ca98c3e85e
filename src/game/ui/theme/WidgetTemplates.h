#pragma once

namespace lumaro {

// The widgets as templates, without the "widgets/" of their names.
const std::vector<std::pair<std::string, std::string>>& WidgetTemplates();

}  // namespace lumaro
