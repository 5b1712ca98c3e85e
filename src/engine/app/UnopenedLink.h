#pragma once

namespace engine {

// Dispatched with each web or mail address that Application::OpenUrl could not open on this device.
Signal<std::string>& UnopenedLink();

}  // namespace engine
