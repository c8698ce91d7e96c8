-- The AI script of homunculi. To use a script of your own, put it into the folder USER_AI under the
-- same name, and type /hoai in the game.
require "AI/Companion"
