#pragma once

namespace lumaro::server {

std::string RandomText(int bytes);                 // as hexadecimal digits; nobody can guess it
std::string Fingerprint(std::string_view secret);  // is kept in place of the secret

}  // namespace lumaro::server
