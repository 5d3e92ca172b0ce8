#pragma once

#include <random>
#include <string>

/// Damages the file in a random way, and returns a description. Half the time the file keeps its format, so that the
/// damage gets past the parser: a record or setting has a wrong value, a picture a wrong size.
std::string DamageFile(const std::string& path, std::mt19937& random);
