#pragma once

namespace lumaro {

struct DevToolsOptions {
  bool unattended = false;  // nobody watches, so an error must not open the console over the game
};

// Gives every context that is made from now on the developer tools' services. Only a start with --developer calls it.
void BindDevTools(const DevToolsOptions& options);

}  // namespace lumaro
