#pragma once

#include <string>

#include <boost/json.hpp>

// A model as text that a person can read: one strip, line or award a row.
std::string ReadableText(const boost::json::value& value, int indent = 0);
