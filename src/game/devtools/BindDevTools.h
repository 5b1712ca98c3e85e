#pragma once

namespace lumaro {

struct DevToolsOptions {
  bool unattended = false;  // true: an error does not open the console, because nobody watches the game
};

// Adds the developer tools to all contexts that are created from now on. Only a start with --developer calls this.
void BindDevTools(const DevToolsOptions& options);

}  // namespace lumaro
