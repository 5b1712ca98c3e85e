#pragma once
#include <string>
#include <string_view>

namespace core {

// Replaces the values of secrets, such as tokens and passwords, by ***:  "vorla":"***"   sessionTicket=***
void HideSecrets(std::string& text);
bool IsSecretName(std::string_view name);

}  // namespace core
