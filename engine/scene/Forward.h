/*
 * Declares the scene types for headers that need only pointers or references.
 */
#pragma once

namespace engine {

class Asset;
class Component;
class FieldVisitor;
class Object;
class Scene;
class Template;
class Transform;
class TypeEntry;
class Types;

} // namespace engine
