#pragma once

#include <string>

#include <boost/json.hpp>

// Writes a model as text for people: each strip, line or award has its own row.
std::string ReadableText(const boost::json::value& value, int indent = 0);
