console.log('Zolva VJ Studio')
