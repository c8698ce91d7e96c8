-- Leads the homunculus. A script of your own belongs into the folder USER_AI, under the same name.
require "AI/Companion"
