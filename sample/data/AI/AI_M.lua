-- The AI script of mercenaries. To use a script of your own, put it into the folder USER_AI under the
-- same name, and type /merai in the game.
require "AI/Companion"
