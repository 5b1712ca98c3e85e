#pragma once

namespace lumaro {

struct DevToolsOptions {
  // true: nobody watches the game. So an error does not open the console, and the start does not wait for a choice.
  bool unattended = false;
};

// Adds the developer tools to all contexts that are created from now on. Only a start with --developer calls this.
void BindDevTools(const DevToolsOptions& options);

}  // namespace lumaro
